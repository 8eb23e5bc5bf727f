import { account } from './account'
import { betslip } from './betslip'
import { bonuses } from './bonuses'
import { casino } from './casino'
import { common } from './common'
import { eventPage } from './eventPage'
import { frame } from './frame'
import { pages } from './pages'
import { payments } from './payments'
import { registration } from './registration'
import { saferGambling } from './saferGambling'
import { sports } from './sports'

/**
 * Every text of the app by its key. There is no nesting: "header.wallet_menu.deposit" is one key. "{name}" takes a
 * value, "_plural" is the text for more than one, ".no_amount" that for an error that comes without its amount.
 */
export const enUs = {
  ...common,
  ...frame,
  ...pages,
  ...sports,
  ...eventPage,
  ...betslip,
  ...account,
  ...registration,
  ...payments,
  ...saferGambling,
  ...bonuses,
  ...casino,
}
