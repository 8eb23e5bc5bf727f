import { AppState } from 'react-native'
import { appStore, AppStateTypes } from '@/base/appStore'
import { onForeground, onLongAbsence } from '@/base/lifecycle'
import { webViewModalStore } from '@/base/webViewModalStore'
import { buildFeature } from '@/config/features'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { core } from '@/core'
import { backgroundGrace } from '@/core/stream/sportWS'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

export function followAppState(): void {
  AppState.addEventListener('change', (state) => void appStateChanged(state))
  // A tab that was opened in the background reports no change, and an iPhone's app became active while it booted.
  const state = AppState.currentState ?? AppStateTypes.active
  if (state === AppStateTypes.background) void appStateChanged(state)
  else appStore.setAppState(state)
}

/** Handles backgrounding and foregrounding. Runs on every app state change. */
export async function appStateChanged(state: string, now = Date.now()): Promise<void> {
  // Set first, so that a reload still running when the app leaves again cannot overwrite the newer state.
  appStore.setAppState(state)
  const remembered = rememberState(state, now)

  if (state !== AppStateTypes.active) webViewModalStore.emitAppFromSleep()
  if (state === AppStateTypes.background) {
    appStore.setBackgrounded(now)
    core.global.backgrounded = true
  }
  if (state === AppStateTypes.active) {
    const absence = appStore.backgrounded ? now - appStore.backgrounded : 0
    appStore.setBackgrounded(0)
    core.global.backgrounded = false
    void onForeground.run()
    if (absence > backgroundGrace) void onLongAbsence.run()
  }
  await remembered
}

/** Lets the next start tell whether the app was killed while idle, and since when. */
async function rememberState(state: string, now: number): Promise<void> {
  const inactivityLogout = buildFeature('account.compliance.inactiveSessionLogout.enabled')
  try {
    if (inactivityLogout) await storage.setItem(LOCAL_STORAGE_KEYS.LAST_ACTIVE, String(now))
    if (inactivityLogout || buildFeature('logoutOnAppKill'))
      await storage.setItem(LOCAL_STORAGE_KEYS.PREVIOUS_APP_STATE, state)
  } catch (error) {
    devWarn('The state of the app is not stored', error)
  }
}
