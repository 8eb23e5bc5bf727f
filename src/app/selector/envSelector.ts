import { lazyModal } from '@/app/shell/LazyModal'
import { domainStore } from '@/config/domainStore'
import { loginStore } from '@/session/login/loginStore'

/** Shown above both the loading screen and the app, so that a tester can leave an unreachable environment. */
export const envSelector = lazyModal(
  () => domainStore.showEnvSelector,
  async () => (await import('./selectorModals')).selectorModals.EnvSelectorModal,
  domainStore.onToggleEnvSelector,
)

export const envSelectorLogin = lazyModal(
  () => loginStore.showEnvSelectorLoginModal,
  async () => (await import('./selectorModals')).selectorModals.EnvSelectorLoginModal,
)
