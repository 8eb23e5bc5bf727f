import { lazyModal } from '@/app/shell/LazyModal'
import { domainStore } from '@/config/domainStore'
import { loginStore } from '@/session/login/loginStore'

/** Stands over the loading screen and over the app, so a tester gets back from an environment that does not answer. */
export const envSelector = lazyModal(
  () => domainStore.showEnvSelector,
  async () => (await import('./selectorModals')).selectorModals.EnvSelectorModal,
)

export const envSelectorLogin = lazyModal(
  () => loginStore.showEnvSelectorLoginModal,
  async () => (await import('./selectorModals')).selectorModals.EnvSelectorLoginModal,
)
