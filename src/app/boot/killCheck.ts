import { AppStateTypes } from '@/base/appStore'
import { forgetCustomer } from '@/base/sessionSteps'
import { buildFeature } from '@/config/features'
import { readStored } from '@/config/readStored'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { apiService } from '@/net/apiService'
import { devWarn } from '@/platform/devWarn'
import { secureStorage } from '@/platform/secureStorage'

const { PREVIOUS_APP_STATE, LAST_ACTIVE, SESSION_TOKEN } = LOCAL_STORAGE_KEYS
const inertStates: string[] = [AppStateTypes.background, AppStateTypes.inactive]
const minute = 60_000

/** Ends the session of an app that was killed in the background, if the brand requires it, or that was idle too long. */
export async function logoutAfterKill(now = Date.now()): Promise<void> {
  const wasAway = inertStates.includes(await readStored(PREVIOUS_APP_STATE))
  if ((wasAway && buildFeature('logoutOnAppKill')) || (await wasIdleTooLong(now))) await endSession()
}

/** Whatever ended the app: a crash must not extend the session. */
async function wasIdleTooLong(now: number): Promise<boolean> {
  if (!buildFeature('account.compliance.inactiveSessionLogout.enabled')) return false
  const lastActive = Number(await readStored(LAST_ACTIVE)) || now
  return (now - lastActive) / minute >= Number(buildFeature('account.compliance.inactiveSessionLogout.duration'))
}

/** Clears the device first: the session must end here whether or not the server can be reached. */
async function endSession(): Promise<void> {
  try {
    const token = await secureStorage.getItem(SESSION_TOKEN)
    await forgetCustomer()
    if (token) apiService.logout(token).catch((error: unknown) => devWarn('The logout request failed', error))
  } catch (error) {
    devWarn('The session of the killed app could not be ended', error)
  }
}
