import { CombinedGraphQLErrors, LinkError } from '@apollo/client'
import { isNoLine } from '../../../data/askGraphql'
import type { TextKey } from '../../../i18n/texts/german'
import { logError } from '../../../services/logging'

export const NETWORK_PROBLEMS = 'alerts.networkProblems'

type Wording = {
  /** What the person reads, unless it was the line. */
  text: TextKey
  /** How the log begins when the service has failed. */
  ofRequest: string
  /** And when its answer was of no use. */
  ofAnswer: string
}

/** For failures without codes: logs all but a missing line, and gives what to say. */
export function reportFailure(error: unknown, { text, ofRequest, ofAnswer }: Wording): TextKey {
  if (isNoLine(error)) return NETWORK_PROBLEMS
  if (CombinedGraphQLErrors.is(error))
    logError(ofRequest + error.errors.map(({ message }) => message).join(' '))
  else logError(`${LinkError.is(error) ? ofRequest : ofAnswer}${error}`)
  return text
}
