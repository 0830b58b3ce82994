import { GraphqlRefusal } from '../../../data/askGraphql'
import { startVerification } from './verification'

jest.mock('../../../services/logging')

const yes = () => Promise.resolve()
const noLine = () => Promise.reject(new Error('Network request failed'))
const refusal =
  (...codes: string[]) =>
  () =>
    Promise.reject(new GraphqlRefusal(codes, {}))

test.each([
  ['a good link is asked about once', [yes], true],
  [
    'one that was opened before is good, whatever else is said',
    [refusal('TOKEN_INVALID', 'ALREADY_VERIFIED')],
    true,
  ],
  ['one that was opened without a line gets a second chance', [noLine, yes], true],
  ['a dead one stays dead', [refusal('TOKEN_INVALID'), refusal('TOKEN_INVALID')], false],
])('%s', async (_, answers, isGood) => {
  const verify = jest.fn()
  for (const answer of answers) verify.mockImplementationOnce(answer)
  const verification = startVerification(verify, 'test')
  await verification.firstAnswer
  expect(await verification.isGood()).toBe(isGood)
  expect(verify).toHaveBeenCalledTimes(answers.length)
})
