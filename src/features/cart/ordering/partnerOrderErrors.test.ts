import { initI18n } from '@/i18n/initI18n'
import { getOrderDeliveryTypeError, mirelErrorManager, StaticErrorHandler } from './partnerOrderErrors'

beforeAll(() => void initI18n())

test('an error that concerns several products is listed once', () => {
  const [cola, water, amount] = [
    { code: '2003', meta: { directSku: 'cola' } },
    { code: '2003', meta: { directSku: 'water' } },
    { code: '2016' },
  ]
  mirelErrorManager.errors = [cola, water, amount]
  expect(mirelErrorManager.uniqErrors).toEqual([cola, amount])
  expect(mirelErrorManager.flattenedDirectSkusFromErrors).toEqual(['cola'])
  expect(mirelErrorManager.getUniqErrorByCode(2003)).toBe(cola)
  mirelErrorManager.resetErrors()
  expect(mirelErrorManager.getUniqErrorByCode(2003)).toBeUndefined()
})

test('codes match as strings and as numbers, and unknown ones get a general text', () => {
  const { isTextInvalidError, isTextTooLongError, generateErrorTitleByCode } = StaticErrorHandler
  expect([isTextTooLongError('1070'), isTextTooLongError(1070), isTextInvalidError('1070')]).toEqual([
    true,
    true,
    false,
  ])
  expect([2016, '2016', 1070].map(generateErrorTitleByCode)).toEqual([
    'Menge zu hoch',
    'Menge zu hoch',
    'Unbekannter Fehler',
  ])
})

test.each([
  [400, ['Deadline for pick_up and Deadline for delivery'], 'pick_up'],
  [400, ['Something', 'Pick_up at 12:00 is closed'], 'pick_up'],
  [400, ['Deadline for delivery has passed'], 'delivery'],
  [400, [undefined, 'Deadline for delivery'], undefined],
  [409, ['Deadline for delivery'], undefined],
])('%i %j concerns the date of %s', (status, details, type) => {
  const errors = details.map(detail => ({ detail }))
  expect(getOrderDeliveryTypeError({ status, body: { errors } })).toBe(type)
})
