import { runInAction } from 'mobx'
import { domainStore } from '@/config/domainStore'
import { EnvSelectorTrigger } from '@/session/login/loginStore'

/** Settings of the build. One without a value matches nothing, least of all an empty field. */
const matches = (given: string, wanted: string) => wanted !== '' && given === wanted

export const passwordUnlocks = (password: string): boolean => matches(password, EnvSelectorTrigger.password)

export const credentialsUnlock = (username: string, password: string): boolean =>
  matches(username, EnvSelectorTrigger.username) && passwordUnlocks(password)

/** Opens the selector, now and later, until the app restarts. */
export function unlock(): void {
  runInAction(() => (domainStore.envSelectorBlocked = false))
  domainStore.onToggleEnvSelector()
}
