import type { ErrorDocument } from '@brenvo/api-client'
import type { TextKey } from '../../../i18n/texts/german'
import { ErrorHandler } from '../../../utils/ErrorHandler'

export type EmailField = 'newEmail' | 'repeatedEmail' | 'password'
export type PasswordField = 'password' | 'newPassword' | 'repeatNewPassword'
export type Errors<Field extends string> = Partial<Record<Field, TextKey>>

export type Refusal<Field extends string> = {
  status: number
  /** Words of the error's detail. Without them, every error of the status is meant. */
  says?: string
  /** Will do in place of the words: the field that the error points at. */
  pointsAt?: string
  /** The step to return to. */
  step?: number
  errors?: Errors<Field>
}

/** The first row that fits the first error; none for a failure that nobody expected. */
export function findRefusal<Field extends string>(table: Refusal<Field>[], body: ErrorDocument | undefined) {
  const error = body?.errors?.[0]
  const field = ErrorHandler.extractErrorKeyFromSourcePointer(error?.source?.pointer)
  return table.find(
    ({ status, says, pointsAt }) =>
      status === Number(error?.status) && (!says || error?.detail?.includes(says) || pointsAt === field),
  )
}

const underBothAddresses = (text: TextKey) => ({ newEmail: text, repeatedEmail: text })

export const EMAIL_REFUSALS: Refusal<EmailField>[] = [
  { status: 403, says: 'password', errors: { password: 'changeEmailScreen.errors.passwordInvalid' } },
  { status: 403 },
  {
    status: 409,
    says: 'does not match current email',
    step: 1,
    errors: underBothAddresses('changeEmailScreen.errors.emailIsNotCurrentEmail'),
  },
  {
    status: 409,
    says: 'already exists',
    step: 1,
    errors: underBothAddresses('changeEmailScreen.errors.emailAlreadyTaken'),
  },
  { status: 409, step: 1 },
  {
    status: 422,
    says: 'email',
    step: 1,
    errors: underBothAddresses('changeEmailScreen.errors.invalidEmail'),
  },
  { status: 422, step: 1 },
]

const UNCHANGED = 'changePasswordScreen.errors.newPasswordCannotBeTheSameAsCurrentPassword'
const NOT_EQUAL = 'changePasswordScreen.errors.newAndRepeatPasswordsNotEqual'

export const PASSWORD_REFUSALS: Refusal<PasswordField>[] = [
  {
    status: 403,
    says: 'password',
    pointsAt: 'password',
    step: 0,
    errors: { password: 'changePasswordScreen.errors.passwordIsNotCurrentPassword' },
  },
  { status: 403 },
  { status: 409, errors: { password: UNCHANGED, newPassword: UNCHANGED } },
  {
    status: 422,
    says: 'newPassword',
    pointsAt: 'newPassword',
    errors: { newPassword: 'changePasswordScreen.errors.newPasswordInvalid' },
  },
  { status: 422 },
]

const validateEmail = (text: string) => /\S+@\S+\.\S+/.test(text)

function checkAddress(text: string, whenEmpty: TextKey): TextKey | undefined {
  if (!text) return whenEmpty
  return validateEmail(text) ? undefined : 'changeEmailScreen.errors.invalidEmail'
}

/** What is wrong with the new address and its repetition, if anything. */
export function checkAddresses({
  newEmail,
  repeatedEmail,
}: Record<'newEmail' | 'repeatedEmail', string>): Errors<EmailField> | undefined {
  const errors: Errors<EmailField> = {
    newEmail: checkAddress(newEmail, 'changeEmailScreen.errors.newEmailRequired'),
    repeatedEmail:
      checkAddress(repeatedEmail, 'changeEmailScreen.errors.repeatedEmailRequired') ??
      (repeatedEmail === newEmail ? undefined : 'changeEmailScreen.errors.emailIsNotCurrentEmail'),
  }
  return errors.newEmail || errors.repeatedEmail ? errors : undefined
}

/** The first thing that is wrong with the passwords of a step, if anything. */
export function checkPasswords(
  step: number,
  { password, newPassword, repeatNewPassword }: Record<PasswordField, string>,
): Errors<PasswordField> | undefined {
  if (step === 0) return password ? undefined : { password: 'changePasswordScreen.errors.oldPasswordIsEmpty' }
  if (!newPassword) return { newPassword: 'changePasswordScreen.errors.newPasswordIsEmpty' }
  if (newPassword === password) return { newPassword: UNCHANGED }
  if (!repeatNewPassword) return { repeatNewPassword: 'changePasswordScreen.errors.repeatPasswordIsEmpty' }
  if (newPassword !== repeatNewPassword) return { newPassword: NOT_EQUAL, repeatNewPassword: NOT_EQUAL }
  return undefined
}
