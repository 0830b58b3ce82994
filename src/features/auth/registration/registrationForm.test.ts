import { type Marks, withFaults } from './registrationForm'

const none: Marks = { invalid: [] }
const phone: Marks = { invalid: ['phone'], errorKey: 'mobileInvalid' }

test.each<[string, Marks, string[], Marks]>([
  [
    'the line follows our order, not that of the answer',
    none,
    ['EMAIL_ALREADY_EXISTS', 'COMPANY_NAME_INVALID', 'LAST_NAME_INVALID'],
    { invalid: ['lastName', 'companyName', 'email'], errorKey: 'emailInUse' },
  ],
  [
    'a field that nobody has corrected stays marked',
    phone,
    ['FIRST_NAME_INVALID'],
    { invalid: ['phone', 'firstName'], errorKey: 'nameInvalid' },
  ],
  ['codes about no field change nothing', phone, ['QOV_TERMS_AND_CONDITIONS_NOT_ACCEPTED'], phone],
])('%s', (_, before, codes, after) => {
  expect(withFaults(before, codes)).toEqual(after)
})
