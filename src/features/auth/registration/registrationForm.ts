import type { Fields } from '../../../components/inputs/useFields'
import { StartRegistrationError as Code } from '../../../data/graphqlSchema'
import { emailField } from '../emailField'

export type FieldName = 'companyName' | 'firstName' | 'lastName' | 'email' | 'phone'

export const PHONE_PREFIX = '+49'

export const fields: Fields<FieldName> = {
  companyName: {
    label: 'registerEmailNameScreen.companyName',
    testID: 'registerEmailNameCompanyInput',
    autoComplete: 'organization',
  },
  firstName: {
    label: 'registerEmailNameScreen.firstName',
    testID: 'registerEmailNameFirstNameInput',
    autoComplete: 'given-name',
    flexible: true,
  },
  lastName: {
    label: 'registerEmailNameScreen.lastName',
    testID: 'registerEmailNameLastNameInput',
    autoComplete: 'family-name',
    flexible: true,
  },
  email: { ...emailField, label: 'registerEmailNameScreen.email', testID: 'registerEmailNameEmailInput' },
  phone: {
    label: 'registerEmailNameScreen.mobile',
    testID: 'registerEmailNamePhoneInput',
    keyboardType: 'numeric',
    autoComplete: 'tel',
  },
}

/** There is one line for all of them, and the last one that was found has it. */
const FIELD_FAULTS = [
  { code: Code.FIRST_NAME_INVALID, field: 'firstName', key: 'nameInvalid' },
  { code: Code.LAST_NAME_INVALID, field: 'lastName', key: 'nameInvalid' },
  { code: Code.PHONE_INVALID, field: 'phone', key: 'mobileInvalid' },
  { code: Code.EMAIL_INVALID, field: 'email', key: 'emailInvalid' },
  { code: Code.COMPANY_NAME_INVALID, field: 'companyName', key: 'companyNameInvalid' },
  { code: Code.EMAIL_ALREADY_EXISTS, field: 'email', key: 'emailInUse' },
] as const

export type Marks = { invalid: FieldName[]; errorKey?: (typeof FIELD_FAULTS)[number]['key'] }

/** What the codes of a refusal add to the marks. Only typing into a field takes its mark away. */
export function withFaults(marks: Marks, codes: readonly string[]): Marks {
  const found = FIELD_FAULTS.filter(({ code }) => codes.includes(code))
  return {
    invalid: [...new Set([...marks.invalid, ...found.map(({ field }) => field)])],
    errorKey: found.at(-1)?.key ?? marks.errorKey,
  }
}

/** The others are about the terms or an invitation. */
export const isAboutField = (code: string) => FIELD_FAULTS.some(fault => fault.code === code)
