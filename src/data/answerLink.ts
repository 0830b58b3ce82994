import { ApolloLink } from '@apollo/client'
import { Observable, takeUntil, tap } from 'rxjs'
import { LONG_PATIENCE, whenOverdue } from '../services/inTime'
import { withData } from './withData'

const overdue = new Observable<never>(operation =>
  whenOverdue(LONG_PATIENCE, reason => operation.error(reason)),
)

/** Every operation ends, as the same question would join one that hangs. What brings neither data nor errors has failed. */
export const answerLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(
    takeUntil(overdue),
    tap(answer => void ((answer as { errors?: unknown[] }).errors?.length || withData(answer))),
  ),
)
