import { useEffect, useState } from 'react'

/** The value as it stood once it had rested. */
export function useDebounce<T>(value: T, milliseconds = 500): T {
  const [rested, setRested] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setRested(() => value), milliseconds)
    return () => clearTimeout(timer)
  }, [value, milliseconds])
  return rested
}
