import { ITEM_IS_NOT_IN_THE_CART_AMOUNT, MAX_ADD_TO_CART_VALUE } from '../../../utils/constants'
import { checkArticleDeadlineExceedsCurrentDate } from '../../../utils/orderDeadline'

export type Step = 'ADD' | 'SUBTRACT'

export type StepperInputs = {
  /** What is counted. A list hands the same stepper one product after the other. */
  id: string
  amount: number
  disabled?: boolean
  onValueChange: (amount: number) => void
  onPressIncrementProductAmount?: (amount: number) => void
  onPressDecrementProductAmount?: (amount: number) => void
  onBlurTextInput?: (amount: number) => void
  shouldCheckForActionValidity?: boolean
  /** The last moment for a change, if there is one. */
  deadline?: string
  onInvalidAction?: () => void
}

/** What a stepper shows. An open one shows its field, empty while the value is -1. */
type StepperView = { value: number; isOpen: boolean }

/** What the person made of an amount. It is shown until the amount itself changes. */
export type Draft = StepperView & {
  id: string
  /** The amount that it replaces. */
  given: number
  /** A finger is still down or the field is empty: what comes from outside has to wait. */
  isBusy: boolean
}

/** A finger that stays down for so long counts on its own. */
export const HOLD_AFTER = 400
/** Between the steps of a hold; after these it runs fast. */
const PAUSES = [500, 400, 400, 400, 550]
const FAST = 150

const EMPTY = ITEM_IS_NOT_IN_THE_CART_AMOUNT

export function viewStepper(
  draft: Draft | undefined,
  { id, amount }: Pick<StepperInputs, 'id' | 'amount'>,
): StepperView {
  return draft && isCurrent(draft, { id, amount }) ? draft : { value: amount, isOpen: amount > 0 }
}

/** One more or one less, from nothing up to the largest amount. */
export const countAmount = (step: Step, amount: number) =>
  step === 'ADD' ? Math.min(Math.max(amount, 0) + 1, MAX_ADD_TO_CART_VALUE) : Math.max(amount - 1, 0)

const isCurrent = (draft: Draft, { id, amount }: Pick<StepperInputs, 'id' | 'amount'>) =>
  draft.id === id && (draft.isBusy || draft.given === amount)

export type Stepper = ReturnType<typeof createStepper>

/** Counts while fingers tap, hold and type, and reports amounts. `show` gets whatever changes the picture. */
export function createStepper(show: (draft: Draft | undefined) => void) {
  let inputs: StepperInputs
  let draft: Draft | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let held: Step | undefined

  const draw = (next: Draft | undefined) => {
    draft = next
    show(next)
  }
  const put = (view: StepperView, isBusy = false) =>
    draw({ ...view, isBusy, id: inputs.id, given: inputs.amount })
  const view = () => viewStepper(draft, inputs)

  const stop = () => {
    clearTimeout(timer)
    held = undefined
  }

  function isAllowed() {
    const { shouldCheckForActionValidity, deadline, onInvalidAction } = inputs
    if (!shouldCheckForActionValidity || !deadline) return true
    const isTooLate = checkArticleDeadlineExceedsCurrentDate(new Date(deadline))
    if (isTooLate) onInvalidAction?.()
    return !isTooLate
  }

  /** Nothing is reported yet, and a closed stepper stays closed. */
  function count(step: Step) {
    if (!isAllowed()) return
    const { value, isOpen } = view()
    put({ value: countAmount(step, value), isOpen }, true)
  }

  function commit(value: number) {
    put({ value, isOpen: value > 0 })
    inputs.onValueChange(value)
  }

  function commitStep(step: Step) {
    const { value } = view()
    commit(value)
    if (step === 'ADD') inputs.onPressIncrementProductAmount?.(value)
    else inputs.onPressDecrementProductAmount?.(value)
  }

  function repeat(step: Step, turn = 0) {
    timer = setTimeout(() => {
      count(step)
      if (held) repeat(step, turn + 1)
    }, PAUSES[turn] ?? FAST)
  }

  return {
    /** Takes what was drawn last. A draft that this has overtaken is gone for good. */
    follow(next: StepperInputs) {
      inputs = next
      if (next.disabled) clearTimeout(timer)
      if (!draft || isCurrent(draft, next)) return
      stop()
      draw(undefined)
    },
    tap(step: Step) {
      count(step)
      commitStep(step)
    },
    hold(step: Step) {
      held = step
      count(step)
      repeat(step)
    },
    release() {
      if (!held) return
      const step = held
      stop()
      commitStep(step)
    },
    type(text: string) {
      if (!isAllowed()) return
      const value = text === '' ? EMPTY : Number.parseInt(text, 10)
      if (value === EMPTY) put({ value, isOpen: true }, true)
      else if (!Number.isNaN(value)) commit(Math.min(value, MAX_ADD_TO_CART_VALUE))
    },
    leaveField() {
      const { value } = view()
      if (value === EMPTY) commit(EMPTY)
      inputs.onBlurTextInput?.(Math.max(value, 0))
    },
    stop,
  }
}
