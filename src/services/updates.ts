import { createListeners } from '@brenvo/toolbox'
import { onForeground } from '../platform/appState'
import type { UpdateService } from '../platform/updateService'
import { createUpdateService } from '../platform/updates'
import { codePushAndroidKey, codePushIosKey, updatesUrl } from './config'
import { logError, trackAction } from './logging'
import { isIOS } from './platformFlags'
import { safeJsonParse } from './safeJsonParse'
import { Storage } from './storage'

type UpdateState = {
  /** While true, the update screen stands in place of the app. */
  downloading: boolean
  /** Percent. */
  progress: number
  completed: boolean
}

const IDLE: UpdateState = { downloading: false, progress: 0, completed: false }
const FIRST_CHECK_TIME = 2000
const RESTART_TIME = 1500
/** Without news for so long, a download goes on out of sight, and people get their app back. */
const STALL_TIME = 30_000

export function createUpdater(service: UpdateService) {
  let state = IDLE
  const listeners = createListeners()
  let holds = 0
  // The check that may show itself and restart the app. One that was left behind still installs its update,
  // which then runs from the next start on.
  let current: object | undefined
  let stallTimer: ReturnType<typeof setTimeout> | undefined

  function show(next: UpdateState) {
    state = next
    listeners.tell()
  }

  function leave() {
    clearTimeout(stallTimer)
    current = undefined
    if (state !== IDLE) show(IDLE)
  }

  function awaitNews() {
    clearTimeout(stallTimer)
    stallTimer = setTimeout(leave, STALL_TIME)
  }

  async function check() {
    if (holds > 0 || current) return
    const check = {}
    current = check
    awaitNews()
    try {
      void noteFirstRun(service)
      const isInstalled = await service.sync(progress => {
        if (current !== check) return
        if (progress !== state.progress) awaitNews()
        show({ downloading: true, progress, completed: false })
      })
      if (current !== check) return
      if (!isInstalled) return leave()
      clearTimeout(stallTimer)
      void trackAction('Codepush update is installed successfully', undefined, 'custom')
      show({ ...state, completed: true })
      await new Promise(resolve => setTimeout(resolve, RESTART_TIME))
      if (current === check) await service.restart()
    } catch (error) {
      logError(`Cannot check & install codepush update: ${error}`)
      if (current === check) leave()
    }
  }

  return {
    getState: () => state,
    isHeld: () => holds > 0,
    subscribe: listeners.subscribe,
    /** Checks soon, and whenever the app comes back to the foreground, until the function it gives is called. */
    start() {
      const firstCheck = setTimeout(check, FIRST_CHECK_TIME)
      const stopListening = onForeground(check)
      return () => {
        clearTimeout(firstCheck)
        stopListening()
      }
    },
    /** Nothing is checked, shown or restarted until the function it gives is called. */
    hold() {
      holds++
      leave()
      listeners.tell()
      let isHeld = true
      return () => {
        if (isHeld) holds--
        isHeld = false
        listeners.tell()
      }
    },
  }
}

/** The account screen names the update that is running. */
async function noteFirstRun(service: UpdateService) {
  try {
    const running = await service.readRunning()
    if (!running?.firstRun || !running.description) return
    const release = safeJsonParse<{ version?: string }>(running.description)
    if (!release?.version) return
    Storage.setItem(Storage.Keys.CODEPUSH_VERSION, release.version)
    void trackAction(`The latest codepush update description: ${running.description}`, undefined, 'custom')
  } catch (error) {
    logError(`Cannot check & install codepush update: ${error}`)
  }
}

export const updater = createUpdater(
  createUpdateService({ url: updatesUrl, deploymentKey: isIOS ? codePushIosKey : codePushAndroidKey }),
)

/**
 * For as long as a payment or the placing of an order runs: coming back from a banking app would otherwise start
 * a check, and the update screen would take the order's screen away. Links wait as well. Gives the function that ends it.
 */
export const holdUpdates = updater.hold
