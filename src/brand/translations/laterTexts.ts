import { account } from './account'
import { casino } from './casino'
import { classicSlip } from './classicSlip'
import { eventMarkets } from './eventMarkets'
import { myBets } from './myBets'
import { payments } from './payments'
import { registration } from './registration'
import { rewards } from './rewards'
import { saferGambling } from './saferGambling'
import { screens } from './screens'
import { sessionModals } from './sessionModals'
import { social } from './social'

/** Texts of lazily loaded screens and modals, which wait for them. */
export const laterTexts = {
  ...screens,
  ...account,
  ...sessionModals,
  ...eventMarkets,
  ...classicSlip,
  ...myBets,
  ...rewards,
  ...registration,
  ...payments,
  ...saferGambling,
  ...social,
  ...casino,
}
