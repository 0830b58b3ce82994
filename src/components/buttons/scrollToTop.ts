import { Routes } from '../../navigation/routes'
import { ActionTypes, Synchronizer } from '../../services/synchronizer'

/** The kinds of long lists. Lists of one kind show and hide their buttons together. */
export const ComponentType = {
  SHOPPING_LIST: 'SHOPPING_LIST',
  SHOPPING_LIST_UTILS: 'SHOPPING_LIST_UTILS',
  SHOPPING_LIST_ADD_PRODUCTS_SCREEN: Routes.SHOPPING_LIST_ADD_PRODUCTS_SCREEN,
} as const
export type ComponentType = (typeof ComponentType)[keyof typeof ComponentType]

/** Rows at which the button goes and comes. */
export const ITEM_INDEX_THRESHOLD = { min: 10, max: 50 }

type Button = { type: ComponentType; isVisible: boolean }

/** They know best what is shown: other actions on the bus don't change it. */
const mountedButtons = new Set<Button>()

/** Keeps a button informed from its first drawing to its last. */
export function followList(type: ComponentType, onChange: (isVisible: boolean) => void): () => void {
  const button: Button = { type, isVisible: false }
  mountedButtons.add(button)
  const removeListener = Synchronizer.getInstance().addListener(({ current }) => {
    if (current.type !== ActionTypes.TRIGGER_LIST_SCROLL_TO_TOP_BUTTON) return
    if (current.payload.type !== type) return
    button.isVisible = current.payload.isVisible
    onChange(button.isVisible)
  })
  return () => {
    removeListener()
    mountedButtons.delete(button)
  }
}

type Report = {
  /** Rows that came into view or left it. */
  changed: readonly { index?: number | null }[]
  type?: ComponentType
  onTopReached?: () => void
}

/** Lists report here which rows people see. */
export function onViewableItemsChanged({
  changed,
  type = ComponentType.SHOPPING_LIST,
  onTopReached,
}: Report) {
  const index = changed[0]?.index ?? 0
  const isAny = (isVisible: boolean) =>
    [...mountedButtons].some(button => button.type === type && button.isVisible === isVisible)
  const trigger = (isVisible: boolean) =>
    Synchronizer.getInstance().dispatch({
      type: ActionTypes.TRIGGER_LIST_SCROLL_TO_TOP_BUTTON,
      payload: { isVisible, type },
    })

  if (index >= ITEM_INDEX_THRESHOLD.max && isAny(false)) trigger(true)
  else if (index <= ITEM_INDEX_THRESHOLD.min && isAny(true)) {
    trigger(false)
    onTopReached?.()
  }
}
