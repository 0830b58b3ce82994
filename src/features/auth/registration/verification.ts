import { codesOf } from '../../../data/askGraphql'
import { VerifyRegistrationError } from '../../../data/graphqlSchema'
import { logError } from '../../../services/logging'

/** Asks at once whether a mailed link is good. The person hears of a bad one only when he sends his password. */
export function startVerification(verify: () => Promise<unknown>, logAs: string) {
  let isVerified = false
  const ask = async () => {
    try {
      await verify()
      isVerified = true
    } catch (error) {
      // a link that is opened a second time still works
      if (codesOf(error).includes(VerifyRegistrationError.ALREADY_VERIFIED)) isVerified = true
      else logError(`Error in ${logAs} —> ${error}`)
    }
    return isVerified
  }
  return {
    firstAnswer: ask(),
    /** Asks again unless the service has said yes. */
    isGood: async () => isVerified || ask(),
  }
}

export type Verification = ReturnType<typeof startVerification>
