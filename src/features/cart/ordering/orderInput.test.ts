import type { SelectedCart } from '../../../data/cart/cartDocument'
import { type DayChoice, makeOrderInput } from './orderInput'

const on = (day: string) => ({ date: new Date(`${day}T12:00:00Z`), deadLine: new Date(`${day}T06:00:00Z`) })
const none: DayChoice = {
  merchantHasDeliveryDates: false,
  isPickupEnabled: false,
  isDeliveryDaySelectorEnabled: false,
  deliveryDate: on('2026-03-01'),
  selectedPickupDate: on('2026-03-02'),
  selectedBUDeliveryDate: on('2026-03-03'),
}
const both = { ...none, isPickupEnabled: true, isDeliveryDaySelectorEnabled: true }

test.each<[string, DayChoice, { deliveryDate?: string; deliveryType?: string }]>([
  ['offers no choice', none, {}],
  ['is the partner', { ...none, merchantHasDeliveryDates: true }, { deliveryDate: '2026-03-01' }],
  ['is the partner, without a day', { ...none, merchantHasDeliveryDates: true, deliveryDate: undefined }, {}],
  [
    'delivers on a chosen day',
    { ...both, selectedDeliveryType: 'delivery' },
    { deliveryDate: '2026-03-03', deliveryType: 'delivery' },
  ],
  [
    'has the goods ready for pickup',
    { ...both, selectedDeliveryType: 'pick_up' },
    { deliveryDate: '2026-03-02', deliveryType: 'pick_up' },
  ],
  [
    'delivers on a day of his own',
    { ...none, isPickupEnabled: true, selectedDeliveryType: 'delivery' },
    { deliveryType: 'delivery' },
  ],
])('the day of an order at a merchant who %s', (_, days, expected) => {
  const rows = [
    { product: { directSku: 'cola' }, amount: 4 },
    { product: { directSku: 'water' }, amount: 2 },
  ]
  const cart = { cartID: 'cart-1', cartItems: rows } as SelectedCart
  const sent = JSON.parse(JSON.stringify(makeOrderInput({ cart, comment: '', days })))
  expect(sent).toEqual({
    cartUuid: 'cart-1',
    items: [
      { directSku: 'cola', amount: 4 },
      { directSku: 'water', amount: 2 },
    ],
    comment: '',
    ...expected,
  })
})
