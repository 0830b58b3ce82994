import { type Ref, type RefCallback, useState } from 'react'

type Given<Element> = Ref<Element> | undefined

/** One reference for an element that several want to hold. It stays the same as long as they do. */
export function useRefs<Element>(...refs: Given<Element>[]): RefCallback<Element> {
  const [kept, setKept] = useState(refs)
  const isSame = kept.length === refs.length && kept.every((ref, index) => ref === refs[index])
  if (!isSame) setKept(refs)
  const holders = isSame ? kept : refs
  return element => {
    const letGo = holders.map(ref => hand(element, ref))
    return () => {
      for (const one of letGo) one?.()
    }
  }
}

function hand<Element>(element: Element | null, ref: Given<Element>) {
  if (typeof ref === 'function') return ref(element) ?? (() => void ref(null))
  if (!ref) return
  ref.current = element
  return () => {
    ref.current = null
  }
}
