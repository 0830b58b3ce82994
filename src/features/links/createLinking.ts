import { createListeners } from '@brenvo/toolbox'
import { showSnackbar } from '../../components/snackbar/snackbar'
import { during } from '../../data/runChange'
import { NavigationWrapper } from '../../navigation/navigationRef'
import { Routes } from '../../navigation/routes'
import { inTime } from '../../services/inTime'
import { logError } from '../../services/logging'
import { currentSession } from '../../services/session'
import { RegistrationStore } from '../auth/registration/registrationStore'
import { joinTeam, linkHandlers, type Outcome, quoteFailure } from './linkHandlers'
import { getUrlParameters, getUrlPathname, LinkingScreens } from './linkParameters'
import { dropParkedLink, readParkedLink } from './parkedLink'
import { type App, DeadEnd, type Trip } from './trip'

export const DeepLinkStatus = {
  NOT_INITIALISED: 'NOT_INITIALISED',
  PROCESSING: 'PROCESSING',
  INITIALISED: 'INITIALISED',
  ERROR: 'ERROR',
} as const
export type DeepLinkStatus = (typeof DeepLinkStatus)[keyof typeof DeepLinkStatus]

type Device = {
  readFirstLink(): Promise<string | undefined>
  watchLinks(listener: (link: string) => void): unknown
}

/** A payment hands over to the placing of its order within this time, and people see how that ended. */
const AFTER_BUSY = 2000
/** A maintenance that became known later would take the first link's screen away. So long it may take to ask. */
const CONFIG_TIME = 2000

/** Decides when a link is followed: at once, when the app is free, or after the next sign-in. */
export function createLinking(device: Device) {
  let status: DeepLinkStatus = DeepLinkStatus.NOT_INITIALISED
  /** None while the app is being built, or built anew. */
  let app: App | undefined
  let afterBusy: ReturnType<typeof setTimeout> | undefined
  let hasBegun = false
  let wasSignedIn: boolean | undefined
  const listeners = createListeners()

  function setStatus(next: DeepLinkStatus) {
    status = next
    listeners.tell()
  }

  const until = (isSo: (app: App) => boolean) =>
    new Promise<App>(resolve => {
      const look = () => {
        if (!app || !isSo(app)) return
        stop()
        resolve(app)
      }
      const stop = listeners.subscribe(look)
      look()
    })

  const isFree = ({ isOpen, isBusy }: App) => isOpen && !isBusy && afterBusy === undefined

  /** Takes a link to its end, whatever happens on the way. */
  async function travel(follow: (trip: Trip) => Promise<Outcome>) {
    const trip = createTrip(await until(isFree), until, isFree)
    const session = currentSession()
    setStatus(DeepLinkStatus.PROCESSING)
    try {
      const outcome = await follow(trip)
      await trip.leaveWaitingScreen()
      if (outcome !== 'parked') onDeeplinkHandled()
    } catch (failure) {
      if (session.ended) return
      if (!(failure instanceof DeadEnd))
        logError(`Error in LinkingContextProvider.processDeepLink —> ${quoteFailure(failure)}`)
      else if (failure.message) logError(failure.message)
      // fails only with a sign-out, after which nobody needs to be told
      await handleDeeplinkError(trip).catch(() => undefined)
    }
  }

  function onDeeplinkHandled() {
    dropParkedLink()
    setStatus(DeepLinkStatus.INITIALISED)
  }

  async function handleDeeplinkError({ app: { isSignedIn }, go }: Trip) {
    setStatus(DeepLinkStatus.ERROR)
    await go(() => resetToStart(isSignedIn))
    showSnackbar({ text: 'global.somethingWentWrong', snackType: 'error', screenWithTabbar: isSignedIn })
  }

  /** One try: a link that fails must not come back. */
  function replayPendingDeeplink() {
    const parameters = readParkedLink()
    if (!parameters) return
    const handlers = Object.values(LinkingScreens).map(kind => linkHandlers[kind])
    const handler = handlers.find(({ couldHaveParked }) => couldHaveParked(parameters))
    dropParkedLink()
    if (handler) void travel(trip => handler.run(parameters, trip))
  }

  async function takeFirstLink() {
    // Android forgets the first link for the next one, which may come while the app isn't free
    const [link, { isSignedIn }] = await Promise.all([device.readFirstLink(), until(isFree)])
    if (!link) {
      if (isSignedIn) replayPendingDeeplink()
      return onDeeplinkHandled()
    }
    await NavigationWrapper.resetToDeepLinkScreen()
    await inTime(
      until(({ isConfigSettled }) => isConfigSettled),
      CONFIG_TIME,
    ).catch(() => undefined)
    void travel(trip => processDeepLink(link, trip))
  }

  function begin() {
    hasBegun = true
    const first = takeFirstLink().catch(failure => {
      const line = `Error in LinkingContextProvider.dynamicLinks.getInitialLink —> ${failure}`
      void travel(() => Promise.reject(new DeadEnd(line)))
    })
    device.watchLinks(link => link && void first.then(() => travel(trip => processDeepLink(link, trip))))
  }

  async function welcome(signedIn: App) {
    const session = currentSession()
    await joinInvitingTeam(signedIn)
    if (!session.ended) replayPendingDeeplink()
  }

  return {
    getStatus: () => status,
    subscribe: listeners.subscribe,
    /** Tells how things stand, whenever that changes. */
    update(next: App | undefined) {
      if (app?.isBusy && !next?.isBusy) {
        clearTimeout(afterBusy)
        afterBusy = setTimeout(() => {
          afterBusy = undefined
          listeners.tell()
        }, AFTER_BUSY)
      }
      app = next
      if (!hasBegun) begin()
      listeners.tell()
      if (!next?.isOpen) return
      // a restored sign-in is the business of the start
      if (next.isSignedIn && wasSignedIn === false) void welcome(next)
      wasSignedIn = next.isSignedIn
    },
  }
}

function createTrip(app: App, until: Trip['until'], isFree: (app: App) => boolean): Trip {
  const session = currentSession()
  const untilInSession: Trip['until'] = isSo => during(session, () => until(isSo))
  const whenFree = () => untilInSession(isFree)
  const currentRoute = () => NavigationWrapper.navigationRef?.getCurrentRoute()?.name
  return {
    app,
    until: untilInSession,
    whenFree,
    async go(reset, target) {
      await whenFree()
      // a reset to the screen in front does nothing, so that one would keep what the last link gave it
      if (target && currentRoute() === target) await NavigationWrapper.resetToDeepLinkScreen()
      await reset()
    },
    async leaveWaitingScreen() {
      if (currentRoute() === Routes.DEEP_LINK_SCREEN) await resetToStart(app.isSignedIn)
    },
  }
}

const resetToStart = (isSignedIn: boolean) =>
  isSignedIn ? NavigationWrapper.resetToHomeScreen() : NavigationWrapper.resetToLoginWithEmail()

function processDeepLink(link: string, trip: Trip) {
  const parameters = getUrlParameters(link)
  const kind = getUrlPathname(link)
  if (kind) return linkHandlers[kind].run(parameters, trip)
  throw new DeadEnd(
    `Error in LinkingContextProvider.processDeepLink —> url parsing failed. Received the following url: ${JSON.stringify(link)}`,
  )
}

/** A colleague who has an account signs in instead of registering, so no registration sends his invitation. */
async function joinInvitingTeam(app: App) {
  const token = RegistrationStore.customerTeamMemberInvitationToken
  if (!token) return
  RegistrationStore.set.customerTeamMemberInvitationToken(null)
  try {
    if (!(await joinTeam(token, app))) throw new Error('data is empty or undefined')
  } catch (failure) {
    logError(`Error in LinkingContextProvider.joinInvitingTeam —> ${failure}`)
  }
}
