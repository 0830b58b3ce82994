const MOST_WAITING = 1000

/** Sends events in order, and what happened offline once the service is reached. A refusal fails with its `status`. */
export function createOutbox<Event>(send: (event: Event) => Promise<void>) {
  let waiting: Event[] = []
  let delivering: Event[] | undefined

  async function deliver() {
    const events = waiting
    if (delivering === events) return
    delivering = events
    while (events === waiting && events[0]) {
      try {
        await send(events[0])
      } catch (error) {
        // When nobody answered, the next event tries again. What was refused is dropped.
        if (!(error instanceof Error && 'status' in error)) break
      }
      events.shift()
    }
    if (delivering === events) delivering = undefined
  }

  return {
    add(event: Event) {
      if (waiting.length < MOST_WAITING) waiting.push(event)
      void deliver()
    },
    clear() {
      waiting = []
    },
  }
}
