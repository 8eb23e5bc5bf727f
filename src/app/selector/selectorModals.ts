import { EnvSelectorLoginModal } from './EnvSelectorLoginModal'
import { EnvSelectorModal } from './EnvSelectorModal'
import { EnvSelectorUnlock } from './EnvSelectorUnlock'

/** They load together, though never shown together: what several late modules share comes in a file of its own. */
export const selectorModals = { EnvSelectorLoginModal, EnvSelectorModal, EnvSelectorUnlock }
