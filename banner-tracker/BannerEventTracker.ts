import { createListeners } from '@brenvo/toolbox'

export type TrackerClientConfiguration = {
  version: string
  device: { osName: string; osVersion: string; deviceType: string }
}

export type TrackerMerchantContext = {
  activeMerchantId: string
  activeMerchantKey: string
  activeBusinessUnitId: string
  activeChildCustomerId: string
  activeParentCustomerId: string
  activeMerchantBusinessUnitId: string
}

export type TrackerUserInfo = { userId: string; language: string }

export type BannerEvent = {
  event: string
  /** The slot in which the banner was seen. */
  screen: string
  bannerPosition: number
  /** ISO-8601. */
  occurredAt: string
  extra?: object
}

type TrackHandlers = {
  onTrackSuccess?: (response: Response | undefined) => void
  onTrackError?: (error: unknown) => void
}

export type TrackerLogEntry = { logLevel: 'INFO'; reason: string }

/** Is there, and lacks nothing. */
export const isObjectTruthy = (record: object | undefined): boolean =>
  record !== undefined && Object.values(record).every(Boolean)

/** Reports views and clicks of banners and sponsored products, with who saw them and for which merchant. */
export class BannerEventTracker {
  private readonly url: string | undefined
  private readonly serviceName: string
  private token = ''
  private clientConfiguration: TrackerClientConfiguration | undefined
  private merchantContext: TrackerMerchantContext | undefined
  private userInformation: TrackerUserInfo | undefined
  private readonly logger = createListeners<TrackerLogEntry>()
  /** One for all requests, so whoever aborts ends the tracker's work for good. */
  private readonly abortSignal = new AbortController()
  private static instance: BannerEventTracker | undefined

  /** The one tracker of the app, made for whoever asks first. */
  static getInstance(url: string | undefined, serviceName: string): BannerEventTracker {
    BannerEventTracker.instance ??= new BannerEventTracker(url, serviceName)
    return BannerEventTracker.instance
  }

  /** Without an address, sending succeeds and does nothing. */
  constructor(url: string | undefined, serviceName: string) {
    this.url = url
    this.serviceName = serviceName
  }

  setClientConfiguration(configuration: TrackerClientConfiguration) {
    this.clientConfiguration = configuration
  }

  initializeUserInfo(user: TrackerUserInfo) {
    this.userInformation = user
  }

  initializeMerchantContext(merchant: TrackerMerchantContext) {
    this.merchantContext = merchant
  }

  setAuthToken(token: string) {
    this.token = token
  }

  get merchantContextProperties() {
    return this.merchantContext
  }

  get userInfo() {
    return this.userInformation
  }

  get isMerchantContextInitialized() {
    return isObjectTruthy(this.merchantContext)
  }

  get isUserInformationInitialized() {
    return isObjectTruthy(this.userInformation)
  }

  /** Forgets the user, his token and his selection. */
  reset() {
    this.merchantContext = undefined
    this.userInformation = undefined
    this.token = ''
  }

  /** Fails when the collector can't be reached or refuses. What isn't known yet is left out of the event. */
  async sendEventToEventService({ event, screen, bannerPosition, occurredAt, extra }: BannerEvent) {
    if (!this.url) return undefined
    const response = await fetch(this.url, {
      method: 'POST',
      headers: {
        Accept: 'application/json',
        'Content-Type': 'application/json',
        Authorization: `Bearer ${this.token}`,
      },
      body: JSON.stringify({
        event,
        extra: { slotType: screen, bannerPosition, ...extra },
        clientType: this.serviceName,
        clientVersion: this.clientConfiguration?.version,
        device: { ...this.clientConfiguration?.device },
        customerBusinessUuid: this.merchantContext?.activeBusinessUnitId,
        merchantBusinessUnitUuid: this.merchantContext?.activeMerchantBusinessUnitId,
        merchantKey: this.merchantContext?.activeMerchantKey,
        merchantUuid: this.merchantContext?.activeMerchantId,
        parentCustomerUuid: this.merchantContext?.activeParentCustomerId,
        childCustomerUuid: this.merchantContext?.activeChildCustomerId,
        userUuid: this.userInformation?.userId,
        language: this.userInformation?.language,
        occurredAt,
      }),
      signal: this.abortSignal.signal,
    })
    if (response.ok) return response
    const { status } = response
    throw Object.assign(new Error(`Events collector answered ${status}`), { status })
  }

  /** Never fails, and sends only what says who saw it and for which merchant. */
  async track({ onTrackSuccess, onTrackError, ...event }: BannerEvent & TrackHandlers) {
    try {
      if (!this.token) throw new Error('Token is not provided to the track function')
      if (!this.isMerchantContextInitialized)
        throw new Error(
          'One of the required merchant properties is not provided yet. Not sending the tracking request.',
        )
      const response = await this.sendEventToEventService(event)
      onTrackSuccess?.(response)
    } catch (error) {
      onTrackError?.(error)
    }
  }

  abort(reason?: unknown) {
    if (this.abortSignal.signal.aborted) return
    this.abortSignal.abort(reason)
    this.log({ logLevel: 'INFO', reason: 'Request aborted' })
  }

  /** Gives the function that ends the listening. */
  subscribeToLogs(listener: (entry: TrackerLogEntry) => void): () => void {
    return this.logger.subscribe(listener)
  }

  log(entry: TrackerLogEntry) {
    this.logger.tell(entry)
  }
}
