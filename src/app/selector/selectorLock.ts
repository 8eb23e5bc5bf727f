import { runInAction } from 'mobx'
import { domainStore } from '@/config/domainStore'
import { EnvSelectorTrigger } from '@/session/login/loginStore'

/** Build settings. An empty one matches nothing, not even an empty field. */
const matches = (given: string, wanted: string) => wanted !== '' && given === wanted

export const passwordUnlocks = (password: string): boolean => matches(password, EnvSelectorTrigger.password)

export const credentialsUnlock = (username: string, password: string): boolean =>
  matches(username, EnvSelectorTrigger.username) && passwordUnlocks(password)

/** Opens the selector and keeps it unlocked until the app restarts. */
export function unlock(): void {
  runInAction(() => (domainStore.envSelectorBlocked = false))
  domainStore.onToggleEnvSelector()
}
