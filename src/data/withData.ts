/** An answer that lacks its `data` counts as none: it would take the place of what is known. */
export function withData<Answer>(answer: Answer): Answer {
  if (!(answer as { data?: unknown } | undefined)?.data) throw new TypeError('The answer holds no data')
  return answer
}
