import type { ScrollViewHandle } from '@brenvo/design-system'
import { createListeners } from '@brenvo/toolbox'
import { logError } from '../../services/logging'
import { Storage } from '../../services/storage'
import { createPersistentState } from '../../services/usePersistentState'
import { type Measurable, measureInWindow } from './measureInWindow'
import { type Placement, placeAround, type Rectangle } from './placement'

type StoredStatus =
  /** The tour never started and was never skipped. */
  | 'PENDING'
  /** It shows each step that wasn't seen yet, as soon as that is on screen. */
  | 'WAITING_FOR_STEPS'
  | 'SKIPPED'

/** "STOPPED" lasts until the app ends. */
export type TutorialStatus = StoredStatus | 'STARTING' | 'RUNNING' | 'HIDING' | 'STOPPED'

export const isUnderWay = (status: TutorialStatus) => ['STARTING', 'RUNNING', 'HIDING'].includes(status)

export type TutorialStepRecord = {
  id: string
  title: string
  text: string
  /** The control is scrolled into place first. */
  isBoundWithScrollView?: boolean
  measure: () => Promise<Rectangle | undefined>
}

type State = {
  /** In the order of their first registration. */
  steps: TutorialStepRecord[]
  registryVersion: number
  /** With these steps the tour could not start. */
  failedVersion?: number
  currentStep?: TutorialStepRecord
  placement?: Placement
  isCardShown: boolean
  visible: boolean
  isStarting: boolean
  isHiding: boolean
  isStopped: boolean
}

/** A control may still be on its way to its place. */
const START_TRIES = 3
const START_PAUSE = 1000

const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve))
const pause = () => new Promise(resolve => setTimeout(resolve, START_PAUSE))

/** The guided tour: which controls it can point at, at which one it stands, and what was seen on this device. */
export function createTour() {
  const listeners = createListeners()
  const storedStatus = createPersistentState<StoredStatus>(Storage.Keys.TUTORIAL_STATUS, 'PENDING', false)
  const seenIds = createPersistentState<string[]>(Storage.Keys.SEEN_TUTORIAL_STEP_IDS, [], false)
  let state: State = {
    steps: [],
    registryVersion: 0,
    isCardShown: false,
    visible: false,
    isStarting: false,
    isHiding: false,
    isStopped: false,
  }
  let published = describe(state, storedStatus.get())
  let container: Measurable = null
  let scrollView: ScrollViewHandle | undefined
  /** Measuring takes a while: only the newest move counts, and none that began before the tour was hidden. */
  let lastMove = 0

  function change(changes: Partial<State> = {}) {
    state = { ...state, ...changes }
    if (changes.steps) state.registryVersion++
    published = describe(state, storedStatus.get())
    listeners.tell()
  }
  const isUnseen = ({ id }: TutorialStepRecord) => !seenIds.get().includes(id)

  /** Whether the spotlight got there. */
  async function goToStep(step: TutorialStepRecord, move = ++lastMove) {
    try {
      if (step.isBoundWithScrollView && scrollView) {
        const [control, content] = await Promise.all([
          step.measure(),
          measureInWindow(scrollView.getInnerViewRef()),
        ])
        if (!control || !content || move !== lastMove) return false
        scrollView.scrollTo({ y: Math.max(control.y - content.y - control.height / 2, 0), animated: false })
      }
      await nextFrame()
      const [control, room] = await Promise.all([step.measure(), measureInWindow(container)])
      if (!control || !room || move !== lastMove) return false
      const placement = placeAround(control, room)
      const isThere = state.isCardShown && JSON.stringify(placement) === JSON.stringify(state.placement)
      if (!isThere) change({ currentStep: step, placement, isCardShown: true })
      return true
    } catch (error) {
      logError(`Error in TutorialContextProvider.moveModalToStep —> ${error}`)
      return false
    }
  }

  async function goBy(distance: number) {
    const step = published.currentStepNumber > 0 && state.steps[published.currentStepNumber - 1 + distance]
    if (!step) return
    change({ isCardShown: false })
    await goToStep(step)
  }

  /** Gives what a start comes to. */
  async function findFirstStep(): Promise<Partial<State>> {
    const move = ++lastMove
    for (let tries = 1; state.steps[0] && move === lastMove; tries++) {
      const { registryVersion } = state
      if (await goToStep(state.steps[0], move)) return { visible: move === lastMove }
      if (tries === START_TRIES && move === lastMove) {
        logError('Error in TutorialContextProvider.start —> the first step cannot be measured')
        return { failedVersion: registryVersion }
      }
      await pause()
    }
    return {}
  }

  async function start() {
    if (state.steps.length === 0 || state.isStarting) return
    change({ isStarting: true, isCardShown: false })
    const outcome = await findFirstStep()
    storedStatus.set('WAITING_FOR_STEPS')
    change({ ...outcome, isStarting: false })
  }

  /** Ends the tour for now; it comes back for the steps that weren't seen, even after a start that failed. */
  async function hide() {
    lastMove++
    const wasVisible = state.visible
    change({ visible: false, isHiding: wasVisible, failedVersion: undefined })
    if (!wasVisible) return
    await nextFrame()
    change({ isHiding: false, steps: state.steps.filter(isUnseen) })
  }

  return {
    getState: () => published,
    subscribe(listener: () => void) {
      // what is stored is written at the latest when its last reader goes
      const stops = [listeners, storedStatus, seenIds].map(source => source.subscribe(listener))
      return () => {
        for (const stop of stops) stop()
      }
    },

    start,
    hide,
    stop() {
      change({ isStopped: true })
      void hide()
    },
    skipTutorial() {
      storedStatus.set('SKIPPED')
      change()
    },
    goToNext: () => goBy(1),
    goToPrev: () => goBy(-1),
    /** Follows the control, wherever it is by now. */
    async placeAgain() {
      if (state.visible && state.isCardShown && state.currentStep) await goToStep(state.currentStep)
    },

    registerStep(step: TutorialStepRecord) {
      if (!isUnseen(step)) return
      const place = state.steps.findIndex(({ id }) => id === step.id)
      const steps = [...state.steps]
      steps[place < 0 ? steps.length : place] = step
      change({ steps })
    },
    unregisterStep(id: string) {
      if (!state.steps.some(step => step.id === id)) return
      change({ steps: state.steps.filter(step => step.id !== id) })
      // there is nothing left to point at, nor a way on
      if (state.visible && state.currentStep?.id === id) void hide()
    },
    setContainer(view: Measurable) {
      container = view
    },
    setScrollView(view: ScrollViewHandle) {
      scrollView = view
    },
    handleStepSeen() {
      const step = state.currentStep
      if (step && isUnseen(step)) seenIds.set(ids => [...ids, step.id])
    },
  }
}

function describe(state: State, stored: StoredStatus) {
  const { steps, registryVersion, currentStep, placement, isCardShown, visible } = state
  const currentStepNumber = steps.findIndex(({ id }) => id === currentStep?.id) + 1
  return {
    status: statusOf(state, stored),
    visible,
    registryVersion,
    /** There are steps, and not the very ones with which a start has just failed. */
    canStart: steps.length > 0 && state.failedVersion !== registryVersion,
    currentStep,
    currentStepNumber,
    totalStepsNumber: steps.length,
    isFirstStep: currentStep?.id === steps[0]?.id,
    isLastStep: currentStep?.id === steps.at(-1)?.id,
    placement,
    isCardShown,
  }
}

function statusOf({ visible, isStopped, isHiding, isStarting }: State, stored: StoredStatus): TutorialStatus {
  if (visible) return 'RUNNING'
  if (isStopped) return 'STOPPED'
  if (isHiding) return 'HIDING'
  return isStarting ? 'STARTING' : stored
}
