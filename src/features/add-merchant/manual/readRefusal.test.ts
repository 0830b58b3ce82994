import { readRefusal } from './readRefusal'

const FORMAT = 'x does not match format email of type string'
const at = (field: string) => ({ pointer: `/data/attributes/${field}` })

test.each([
  [{ status: '400' }, 'unexpectedErrorWithTryAgain'],
  [{ status: '404' }, 'unexpectedErrorWithTryAgain'],
  [{ status: '409' }, 'merchantAlreadyExist'],
  [{ status: '422', detail: 'mobilePhone is invalid' }, 'invalidMobilePhone'],
  [{ status: '422', detail: FORMAT, source: at('email') }, 'invalidEmail'],
  [{ status: '422', detail: FORMAT, source: at('name') }, ''],
  [{ status: '422', detail: 'too long', source: at('email') }, ''],
  [{ status: '500' }, 'formatError'],
  [undefined, 'formatError'],
])('%j is told as "%s"', (error, expected) => {
  const { message, fieldErrors } = readRefusal(error && { errors: [error] })
  const told = [message?.[0], fieldErrors?.email, fieldErrors?.mobilePhone]
  expect(told.flatMap(key => key?.split('.').at(-1) ?? []).join()).toBe(expected)
})
