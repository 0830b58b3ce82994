import { signedInUser } from './access.ts'
import type { Language, Profile } from './records.ts'
import { answer, attributes, type Call, done, Refusal, type Route, record, route } from './service.ts'
import { createToken } from './tokens.ts'
import { isEmail, isFilled, isPassword, isPhone, sameText } from './validation.ts'

const languages: Language[] = ['de-DE', 'en-US', 'tr-TR']

const checks: Partial<Record<keyof Profile, (value: unknown) => boolean>> = {
  firstName: isFilled,
  lastName: isFilled,
  mobilePhone: isPhone,
  language: value => languages.includes(value as Language),
}

const reminder = 'order-reminder'

const reasons = (type: string, labels: Record<string, string>) =>
  answer(Object.entries(labels).map(([id, label]) => record(type, id, { label })))

/** The user named in the path: only oneself. */
function ownUser(call: Call) {
  if (!call.world.store.users[call.params.user ?? '']) throw new Refusal(404, 'User not found')
  if (call.params.user !== call.user) throw new Refusal(403, 'Forbidden')
  return signedInUser(call)
}

function profileAnswer(call: Call) {
  const { password, state, blocked, ...profile } = signedInUser(call)
  return answer(record('user-profile-info', call.user, profile))
}

export const routes: Route[] = [
  route('GET', '/customer/user-profile-info', profileAnswer),
  route('PATCH', '/customer/user-profile-info', call => {
    const change = attributes<Partial<Profile>>(call)
    for (const [field, value] of Object.entries(change)) {
      if (checks[field as keyof Profile]?.(value)) continue
      throw new Refusal(422, `${field} is invalid`, { pointer: `/data/attributes/${field}` })
    }
    Object.assign(signedInUser(call), change)
    return profileAnswer(call)
  }),
  route('POST', '/customer/user-profile-info/email', call => {
    const user = signedInUser(call)
    const { newEmail, oldEmail, password } = attributes<{
      newEmail: string
      oldEmail: string
      password: string
    }>(call)
    if (password !== user.password) throw new Refusal(403, 'Wrong password')
    if (!sameText(oldEmail, user.email)) throw new Refusal(409, `${oldEmail} does not match current email`)
    if (!isEmail(newEmail))
      throw new Refusal(422, 'email is invalid', { pointer: '/data/attributes/newEmail' })
    if (Object.values(call.world.store.users).some(({ email }) => sameText(email, newEmail))) {
      throw new Refusal(409, `User with email ${newEmail} already exists`)
    }
    user.email = newEmail
    return answer(record('user-profile-info-email', call.user, { email: newEmail }))
  }),
  route('POST', '/customer/user-profile-info/password', call => {
    const user = signedInUser(call)
    const { currentPassword, newPassword } = attributes<{ currentPassword: string; newPassword: string }>(
      call,
    )
    if (currentPassword !== user.password) {
      throw new Refusal(403, 'Wrong password', { pointer: '/data/attributes/password' })
    }
    if (!isPassword(newPassword)) {
      throw new Refusal(422, 'newPassword is invalid', { pointer: '/data/attributes/newPassword' })
    }
    if (newPassword === user.password) throw new Refusal(409, 'The new password is the current one')
    user.password = newPassword
    return answer(record('user-profile-info-password', call.user, {}))
  }),

  route('POST', '/customer/users/accept-zyt-terms', call => {
    signedInUser(call).zytTermsAndConditionsAccepted = true
    return profileAnswer(call)
  }),
  route('POST', '/customer/users/accept-qov-terms', call => {
    signedInUser(call).qoVTermsAndConditionsAccepted = true
    return profileAnswer(call)
  }),
  route('POST', '/customer/users/:user/sources', call => {
    ownUser(call)
    return done()
  }),

  route('GET', '/customer/users/:user/notifications', call => {
    const blocked = ownUser(call).blocked.includes(reminder)
    return answer([record('user-notification', reminder, { notificationType: 'ORDER_REMINDER', blocked })])
  }),
  route('POST', '/customer/users/:user/blocked-notifications/:notification', call => {
    const user = ownUser(call)
    user.blocked = [...new Set([...user.blocked, call.params.notification ?? ''])]
    return done()
  }),
  route('DELETE', '/customer/users/:user/blocked-notifications/:notification', call => {
    const user = ownUser(call)
    user.blocked = user.blocked.filter(each => each !== call.params.notification)
    return done()
  }),

  route('GET', '/customer/feedback-reasons', () =>
    reasons('feedback-reasons', { 1: 'Lob', 2: 'Idee', 3: 'Fehler', 4: 'Sonstiges' }),
  ),
  route('GET', '/customer/delete-account-reasons', () =>
    reasons('delete-account-reasons', {
      5: 'Ich bestelle nicht mehr',
      6: 'Mein Lieferant fehlt',
      7: 'Die App ist mir zu umständlich',
      8: 'Sonstiges',
    }),
  ),
  route('POST', '/customer/feedback', done),
  route('POST', '/customer/user-profile/request-deletion', done),

  route('GET', '/customer/chat-token', ({ world, user }) => ({ body: createToken(world.store, user) })),
]
