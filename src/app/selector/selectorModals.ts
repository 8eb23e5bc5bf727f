import { EnvSelectorLoginModal } from './EnvSelectorLoginModal'
import { EnvSelectorModal } from './EnvSelectorModal'
import { EnvSelectorUnlock } from './EnvSelectorUnlock'

/** Loaded together, though never shown together: code shared by several lazy modules would become a separate chunk. */
export const selectorModals = { EnvSelectorLoginModal, EnvSelectorModal, EnvSelectorUnlock }
