import { useEffect, useEffectEvent } from 'react'
import { type ActionTypes, Synchronizer, type SynchronizerAction } from './synchronizer'

type PayloadOf<Type> = Extract<SynchronizerAction, { type: Type }>['payload']

/** Hears one kind of action on the bus for as long as the component is mounted. `run` always sees the latest state. */
export function useAction<Type extends ActionTypes>(type: Type, run: (payload: PayloadOf<Type>) => void) {
  const hear = useEffectEvent((action: SynchronizerAction) => {
    if (action.type === type) run(action.payload as PayloadOf<Type>)
  })
  useEffect(() => Synchronizer.getInstance().addListener(({ current }) => hear(current)), [])
}
