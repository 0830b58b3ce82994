import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react'
import { createFieldContext } from '../../services/fieldContext'
import { ActionTypes, Synchronizer } from '../../services/synchronizer'
import { createPopupQueue, type PopupState } from './popupQueue'

type PopupContext = PopupState &
  Pick<
    ReturnType<typeof createPopupQueue>,
    'showPopup' | 'dismiss' | 'getEnqueuedPopupIds' | 'popupStateRef' | 'onPopupShown' | 'onPopupHidden'
  >

const [Provider, useFields] = createFieldContext<PopupContext>('PopupContext')
export const usePopupContext = useFields

/** The app's one queue of popups: `const { showPopup } = usePopupContext(['showPopup'])`. */
export function PopupContextProvider({ children }: { children: ReactNode }) {
  const [queue] = useState(() => createPopupQueue(run => requestAnimationFrame(run)))
  const state = useSyncExternalStore(queue.subscribe, queue.getState)
  useEffect(
    () =>
      Synchronizer.getInstance().addListener(({ current }) => {
        if (current.type === ActionTypes.LOG_OUT) queue.dismissAll()
        if (current.type === ActionTypes.DISMISS_POPUP) queue.dismiss()
      }),
    [queue],
  )
  return <Provider value={{ ...queue, ...state }}>{children}</Provider>
}
