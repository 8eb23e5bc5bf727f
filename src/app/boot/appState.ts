import { AppState } from 'react-native'
import { appStore, AppStateTypes } from '@/base/appStore'
import { onForeground } from '@/base/lifecycle'
import { webViewModalStore } from '@/base/webViewModalStore'
import { buildFeature } from '@/config/features'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { core } from '@/core'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

/** Away for longer than this, the customer comes back to a page that is loaded anew. */
const shortBackgroundTime = 10_000

/** The work of leaving the foreground and of coming back. Runs at every change of the app's state. */
export async function appStateChanged(
  state: string = AppState.currentState ?? AppStateTypes.active,
  now = Date.now(),
): Promise<void> {
  // Set first: a reload that is still running when the app leaves again must not have the last word.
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
    refreshTree()
    void onForeground.run()
    if (absence > shortBackgroundTime) await reloadPage()
  }
  await remembered
}

/** The sports tree may have changed while the stream was away. */
export function refreshTree(): void {
  if (core.sportWS.isConnected()) core.sports.tree.update().catch((error: unknown) => devWarn('No fresh tree', error))
}

async function reloadPage(): Promise<void> {
  try {
    await core.cms.page?.update()
    await core.cms.page?.reload()
  } catch (error) {
    devWarn('The page stays as it was before the app left the foreground', error)
  }
}

/** Tells the next start whether the app was killed while it lay idle, and since when. */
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
