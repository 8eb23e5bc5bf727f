import { AppStateTypes } from '@/base/appStore'
import { announceLogout } from '@/base/lifecycle'
import { buildFeature } from '@/config/features'
import { readStored } from '@/config/readStored'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { writeStored } from '@/config/writeStored'
import { session } from '@/core/session'
import { device } from '@/platform/device'
import { storage } from '@/platform/storage'
import { loginStore } from '@/session/login/loginStore'

const { PREVIOUS_APP_STATE, LAST_ACTIVE } = LOCAL_STORAGE_KEYS
const inertStates: string[] = [AppStateTypes.background, AppStateTypes.inactive]
const minute = 60_000

/** Ends the session of an app that was killed in the background, if the brand requires it, or that was idle too long. */
export async function logoutAfterKill(now = Date.now()): Promise<void> {
  // Undefined when it can't be read, which says nothing about the installation.
  const lastState = await storage.getItem(PREVIOUS_APP_STATE).catch(() => undefined)
  if (lastState === null && device.isIos) return forgetDeletedApp()
  const wasAway = inertStates.includes(lastState ?? '')
  if ((wasAway && buildFeature('logoutOnAppKill')) || (await wasIdleTooLong(now))) await endSession()
}

/** iOS deletes an app's storage with it, but not its keychain: a new install would still be logged in. */
async function forgetDeletedApp(): Promise<void> {
  if (await session.endStored()) announceLogout()
  await writeStored(PREVIOUS_APP_STATE, AppStateTypes.active)
}

/** Whatever ended the app: a crash must not extend the session. */
async function wasIdleTooLong(now: number): Promise<boolean> {
  if (!buildFeature('account.compliance.inactiveSessionLogout.enabled')) return false
  const lastActive = Number(await readStored(LAST_ACTIVE)) || now
  return (now - lastActive) / minute >= Number(buildFeature('account.compliance.inactiveSessionLogout.duration'))
}

/** Clears the device first: the session must end here whether or not the server can be reached. */
async function endSession(): Promise<void> {
  announceLogout()
  await Promise.all([session.endStored(), loginStore.storeUserName('')])
}
