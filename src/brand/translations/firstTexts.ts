import { betslip } from './betslip'
import { bonuses } from './bonuses'
import { common } from './common'
import { eventPage } from './eventPage'
import { frame } from './frame'
import { pages } from './pages'
import { session } from './session'
import { sports } from './sports'

/** Texts loaded at boot: the shell, the sports pages, and messages that may appear at any time. */
export const firstTexts = {
  ...common,
  ...frame,
  ...pages,
  ...sports,
  ...eventPage,
  ...betslip,
  ...session,
  ...bonuses,
}
