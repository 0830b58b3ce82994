import { isLambdaUnhandledError } from './isLambdaUnhandledError'

const path = ['placeOrder']
const refused = { path, errorType: 'Forbidden' }
const elsewhere = { path: ['product'], errorType: 'ExecutionTimeout' }
const unhandled = { path, errorType: 'Lambda:Unhandled' }
const tooLate = { path: ['cart', 0, 'placeOrder'], errorType: 'ExecutionTimeout' }

test.each([
  ['none', undefined, undefined],
  ['others', [refused, elsewhere, {}], undefined],
  ['the first of two, after others', [refused, tooLate, unhandled], tooLate],
])('among %s', (_, errors, found) => {
  expect(isLambdaUnhandledError(errors)).toBe(found)
})
