/** Breaks off a request that takes longer than so many milliseconds; it then fails like one without a line. */
export async function withTimeLimit<Answer>(
  limit: number,
  ask: (signal: AbortSignal) => Promise<Answer>,
): Promise<Answer> {
  const abortion = new AbortController()
  const timer = setTimeout(() => abortion.abort(), limit)
  return ask(abortion.signal).finally(() => clearTimeout(timer))
}
