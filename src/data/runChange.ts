import { type MutationFunctionContext, type MutationOptions, onlineManager } from '@tanstack/react-query'
import { currentSession, type Session } from '../services/session'
import type { Change } from './changes'
import { defaultRetry, defaultRetryDelay, type ServiceError, statusOf } from './queryClient'

/** The person who made the change has signed out. It is nobody's business any more. */
export class SessionOver extends Error {}

/** The line went down while the request was out; nobody knows whether it arrived. */
class LineDropped extends Error {}

/** So long it may take until the connection service reports what broke a request off. */
const TIME_TO_NOTICE = 1000

/** By run, as all its attempts share one context. */
const sessions = new WeakMap<MutationFunctionContext, Session>()

/** The variables of changes that the service may know already. */
const mayHaveArrived = new WeakSet<object>()
export const markAsSent = (variables: object) => mayHaveArrived.add(variables)

/** How the query cache runs a change, whether a hook made it or the last run of the app left it behind. */
export function optionsOf<Variables, Answer>(
  change: Change<Variables, Answer>,
): MutationOptions<Answer, ServiceError, Variables> {
  const { key, survives } = change
  return {
    mutationKey: key,
    mutationFn: (variables, context) => attempt(change, variables, context),
    retry: (failuresBefore, error) => error instanceof LineDropped || defaultRetry(failuresBefore, error),
    retryDelay: defaultRetryDelay,
    networkMode: change.ignoresConnection ? 'always' : 'online',
    scope: survives?.queue ? { id: survives.queue } : undefined,
  }
}

async function attempt<Variables, Answer>(
  { send, survives }: Change<Variables, Answer>,
  variables: Variables,
  run: MutationFunctionContext,
): Promise<Answer> {
  const session = sessions.get(run) ?? currentSession()
  sessions.set(run, session)
  const line = watchLine()
  try {
    return await during(session, () => send(variables))
  } catch (error) {
    if (!survives || session.ended || (error as { isCancelled?: true }).isCancelled) throw error
    const status = statusOf(error)
    const isRepeated = mayHaveArrived.has(variables as object)
    if (status && status === survives.statusWhenDone && isRepeated) return undefined as Answer
    if (!status && (await during(session, line.wasDown))) {
      markAsSent(variables as object)
      throw new LineDropped()
    }
    throw error
  } finally {
    line.forget()
  }
}

/** Rejects as soon as the session ends, and doesn't even start after that. */
export function during<Result>(session: Session, run: () => Promise<Result>): Promise<Result> {
  if (session.ended) return Promise.reject(new SessionOver())
  return new Promise((resolve, reject) => {
    const forget = session.onEnd(() => reject(new SessionOver()))
    run().then(resolve, reject).finally(forget)
  })
}

function watchLine() {
  let wasDown = false
  const forget = onlineManager.subscribe(isOnline => {
    wasDown ||= !isOnline
  })
  return {
    forget,
    async wasDown() {
      if (!wasDown) await new Promise(resolve => setTimeout(resolve, TIME_TO_NOTICE))
      return wasDown
    },
  }
}
