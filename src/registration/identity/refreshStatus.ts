import { devWarn } from '@/platform/devWarn'
import { registrationProgress } from '@/session/account/registrationProgress'

/** Reads the account's registration status again. False when that failed, and the old status stays. */
export async function refreshStatus(): Promise<boolean> {
  try {
    await registrationProgress.getRegistrationStatus()
    return true
  } catch (error) {
    devWarn('The registration status was not read', error)
    return false
  }
}

/** For a check whose answer was lost: the server may have passed it all the same. */
export const isVerifiedNow = async (): Promise<boolean> => (await refreshStatus()) && registrationProgress.isCompleted
