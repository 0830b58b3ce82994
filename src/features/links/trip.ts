import type { AnswerOf, VariablesOf } from '../../data/changes'
import type { LocaleSupported } from '../../i18n/languages'
import type { RouteName } from '../../navigation/routes'
import type { CustomerDetails } from '../merchants/useCustomerDetails'

type Send<Name extends 'acceptTeamInvitation' | 'trackCustomerOrigin'> = (
  variables: VariablesOf<Name>,
) => Promise<AnswerOf<Name>>

/** The app as links see it. */
export type App = {
  /** There are screens to go to, and it is known whether somebody is signed in. */
  isOpen: boolean
  /** The services have said whether they are under maintenance, or could not be asked. */
  isConfigSettled: boolean
  /** A payment runs, or an order is being placed. */
  isBusy: boolean
  isSignedIn: boolean
  customerDetails: Pick<
    CustomerDetails,
    | 'customerList'
    | 'customerListLoading'
    | 'didFailed'
    | 'activeCustomer'
    | 'refetchCustomerList'
    | 'setActiveMerchantSelection'
  >
  setNewAppLocale(locale: LocaleSupported): void
  acceptTeamInvitation: Send<'acceptTeamInvitation'>
  trackCustomerOrigin: Send<'trackCustomerOrigin'>
}

/** One link on its way. Each of its waits fails once the person who opened it has signed out. */
export type Trip = {
  /** As it was when the link's turn came. */
  app: App
  /** Gives the app as soon as something is so. */
  until(isSo: (app: App) => boolean): Promise<App>
  /** Gives the app as soon as it may be taken to another screen or shop. */
  whenFree(): Promise<App>
  /** Resets when it may. Name the `target` that takes parameters: it is opened anew if it is in front already. */
  go(reset: () => Promise<void>, target?: RouteName): Promise<void>
  /** That screen has no way out of its own. */
  leaveWaitingScreen(): Promise<void>
}

/** The link leads nowhere. The message, if there is one, is the line for the log. */
export class DeadEnd extends Error {}
