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

/** Reports views and clicks of banners and sponsored products, with who saw them and for which merchant. */
export class BannerEventTracker {
  private readonly url: string | undefined
  private readonly serviceName: string
  private token = ''
  private clientConfiguration: TrackerClientConfiguration | undefined
  private merchantContext: TrackerMerchantContext | undefined
  private userInformation: TrackerUserInfo | undefined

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

  /** Forgets the user, his token and his selection. */
  reset() {
    this.merchantContext = undefined
    this.userInformation = undefined
    this.token = ''
  }

  /** Fails when the collector can't be reached or refuses. What isn't known yet is left out of the event. */
  async sendEventToEventService({ event, screen, bannerPosition, occurredAt, extra }: BannerEvent) {
    if (!this.url) return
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
    })
    if (response.ok) return
    const { status } = response
    throw Object.assign(new Error(`Events collector answered ${status}`), { status })
  }
}
