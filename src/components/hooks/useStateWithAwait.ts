import { useEffect, useState } from 'react'

/** Lets callers wait until the value that they asked for is on the screen. */
function createWaitingRoom<T>(initial: T) {
  let wanted = initial
  let shown = initial
  let isOpen = true
  let waiting: (() => void)[] = []
  const settle = () => {
    if (isOpen && !Object.is(shown, wanted)) return
    for (const done of waiting) done()
    waiting = []
  }
  return {
    ask(next: T): Promise<void> {
      wanted = next
      return new Promise(resolve => {
        waiting.push(resolve)
        settle()
      })
    },
    show(value: T) {
      isOpen = true
      shown = value
      settle()
    },
    /** A screen that is gone shows nothing any more. What comes after the wait must happen all the same. */
    close() {
      isOpen = false
      settle()
    },
  }
}

/** A state whose setter can be awaited: then the value has been drawn, and all that depends on it knows it. */
export function useStateWithAwait<T>(initial: T): [T, (next: T) => Promise<void>] {
  const [value, setValue] = useState(initial)
  const [room] = useState(() => createWaitingRoom(initial))
  useEffect(() => room.show(value), [room, value])
  useEffect(() => room.close, [room])

  const setStateWithAwait = (next: T) => {
    setValue(() => next)
    return room.ask(next)
  }
  return [value, setStateWithAwait]
}
