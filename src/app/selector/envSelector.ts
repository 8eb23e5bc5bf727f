import { domainStore } from '../../config/domainStore'
import { loginStore } from '../../session/loginStore'
import { lazyModal } from '../LazyModal'

/** Stands over the loading screen and over the app, so a tester gets back from an environment that does not answer. */
export const envSelector = lazyModal(
  () => domainStore.showEnvSelector,
  async () => (await import('./selectorWindows')).selectorWindows.EnvSelectorModal,
)

export const envSelectorLogin = lazyModal(
  () => loginStore.showEnvSelectorLoginModal,
  async () => (await import('./selectorWindows')).selectorWindows.EnvSelectorLoginModal,
)
