import { useState } from 'react'

/** The service has created what was asked for, but a step after that failed. */
export class FollowUpFailed extends Error {}

/**
 * The `send` of a form that creates something and then has more to do. What was created stays created: given the same
 * input again, it repeats only what follows.
 */
export function useCreateOnce<Input, Answer, Result>(
  create: (input: Input) => Promise<Answer>,
  followUp: (answer: Answer, input: Input) => Promise<Result>,
) {
  const [answers] = useState(() => new Map<string, Answer>())
  return async (input: Input) => {
    const key = JSON.stringify(input)
    if (!answers.has(key)) answers.set(key, await create(input))
    return followUp(answers.get(key) as Answer, input).catch(error => {
      throw new FollowUpFailed(error instanceof Error ? error.message : String(error))
    })
  }
}
