import { createListeners } from '@brenvo/toolbox'
import type { SyncFlags } from '../../services/monitoringQueue'
import type { CartChange, CartPair } from './cartDocument'

export type Phase =
  /** The person may not be done tapping. */
  | 'waiting'
  /** Goes out when the line is up. */
  | 'queued'
  | 'sending'
  /** Failed, and is sent again in a moment. */
  | 'resting'
  /** Over, but the cart on screen may be wrong until it has been read again. */
  | 'unsure'

/** Where the change of one product stands. Never changed itself: each step puts a new one in its place. */
export type OpenChange = {
  readonly change: CartChange
  readonly phase: Phase
  /** Failures that use up its tries. */
  readonly failures: number
  /** It had to wait for a line, a restart or too long for an answer, so nobody watches it: it is sent until somebody answers. */
  readonly hasWaited?: boolean
  /** How often nobody has since. */
  readonly silences?: number
  /** Still out, maybe with an older amount of the product. */
  readonly request?: { cancel(): void }
  readonly onSettled?: (flag: SyncFlags) => void
}

export type Subject = CartPair & { directSku: string }

export const cartOf = (pair: CartPair) => `${pair.customerBusinessUnitUuid}/${pair.merchantBusinessUnitUuid}`

/** What a change is about. The same product in the cart of another unit is something else. */
export const subjectOf = (subject: Subject) => `${cartOf(subject)}/${subject.directSku}`

export const isSameCart = (one: CartPair, other: CartPair) =>
  one.customerBusinessUnitUuid === other.customerBusinessUnitUuid &&
  one.merchantBusinessUnitUuid === other.merchantBusinessUnitUuid

/** All changes of carts that haven't settled. A cart that has none here is what the service holds. */
export class RequestMapManager {
  #open = new Map<string, OpenChange>()
  readonly #listeners = createListeners()

  subscribe = this.#listeners.subscribe
  #notify() {
    this.#listeners.tell()
  }

  get = (subject: Subject): OpenChange | undefined => this.#open.get(subjectOf(subject))
  /** Whether nothing has come after this step. */
  holds = (step: OpenChange): boolean => this.get(step.change) === step
  set(step: OpenChange): OpenChange {
    this.#open.set(subjectOf(step.change), step)
    this.#notify()
    return step
  }
  remove(step: OpenChange) {
    if (!this.holds(step)) return
    this.#open.delete(subjectOf(step.change))
    this.#notify()
  }
  clear() {
    for (const { request } of this.#open.values()) request?.cancel()
    this.#open.clear()
    this.#notify()
  }

  all = (): OpenChange[] => [...this.#open.values()]
  ofCart = (pair: CartPair): OpenChange[] => this.all().filter(({ change }) => isSameCart(change, pair))
}
