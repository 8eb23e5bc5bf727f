import { betslip } from './betslip'
import { bonuses } from './bonuses'
import { casino } from './casino'
import { common } from './common'
import { eventPage } from './eventPage'
import { frame } from './frame'
import { pages } from './pages'
import { session } from './session'
import { sports } from './sports'

/** Of the frame, the pages of sports, and what may be said at any time. The app starts with these. */
export const firstTexts = {
  ...common,
  ...frame,
  ...pages,
  ...sports,
  ...eventPage,
  ...betslip,
  ...session,
  ...bonuses,
  ...casino,
}
