import type { Store } from './records.ts'

const hours = [{ dayFrom: 'mon', dayTo: 'fri', timeFrom: '07:00', timeTo: '18:00' }]
const address = { street: 'Mondgasse', houseNumber: '7', zip: '01234', city: 'Fabelstadt' }

/** A handful of records, until the whole demo world stands. */
export const createStore = (_now: number): Store => ({
  settings: {
    clockOffset: 0,
    tokenSeconds: 3600,
    orderStepSeconds: 20,
    chatReplySeconds: 5,
    productDelay: 3000,
    documentSeconds: 20,
  },
  remoteConfig: {
    lumaroMustUpdateApp: '["0.0.0"]',
    lumaroMaintenanceScreen: '["0.0.0"]',
    lumaroUserOrigins: '[{"key":"friends","label":"Empfehlung"},{"key":"other","label":"Anderes"}]',
  },
  update: { status: 'up-to-date', receivedBytes: 0, totalBytes: 0, firstRun: false, description: '' },
  texts: {},
  users: {
    'usr-anna': {
      email: 'anna@example.com',
      firstName: 'Anna',
      lastName: 'Sommer',
      mobilePhone: '+4915112345678',
      language: 'de-DE',
      zytTermsAndConditionsAccepted: false,
      qoVTermsAndConditionsAccepted: false,
      password: 'Sonne123!',
      state: 'ok',
      blocked: [],
    },
  },
  businesses: {
    'biz-bistro': {
      name: 'Bistro Sonnenfink',
      address,
      contact: { mobilePhone: '+4915112345678' },
      orderReminderEnabled: false,
      team: { 'usr-anna': 'customer_owner' },
    },
  },
  invitations: {},
  connections: {
    'con-funkelwald': {
      merchantConnectionId: 'con-funkelwald',
      merchantUuid: 'mer-funkelwald',
      customerUuid: 'cus-funkelwald',
      merchantCustomerId: '100',
      customerConnectionStatus: 'ACTIVE',
      customerStatus: 'REGISTERED',
      shopSettings: {
        pricesEnabled: true,
        chatEnabled: true,
        deliveryDaysEnabled: true,
        deliveryDayChooserEnabled: true,
        pickupEnabled: true,
        sameDayPickupEnabled: true,
        paymentEnabled: false,
        creditBalanceEnabled: false,
        requestCustomerCreationEnabled: false,
      },
      business: 'biz-bistro',
      credit: 0,
    },
  },
  units: {
    'bu-bistro-mitte': {
      customerBusinessUnitUuid: 'bu-bistro-mitte',
      businessUnitId: '100-01',
      active: true,
      name: 'Mitte',
      address,
      documentProcessing: false,
      connection: 'con-funkelwald',
    },
  },
  merchants: {
    'mer-funkelwald': {
      name: 'Getränke Funkelwald',
      key: 'funkelwald',
      merchantType: 'api',
      merchantBusinessUnitUuid: 'mbu-funkelwald',
      logo: '/pictures/droplet.svg',
      serviceTimes: hours,
      pickupServiceTimes: hours,
      pickupDates: [],
      isZYT: false,
      isQoV: false,
      contact: { email: 'hallo@funkelwald.example', mobilePhone: '+4915112345679' },
      address,
      groups: [10, 11, 12],
      promotions: true,
    },
  },
  products: {},
  carts: {},
  lists: {},
  orders: {},
  banners: {},
})
