import { account } from './account'
import { casino } from './casino'
import { classicSlip } from './classicSlip'
import { myBets } from './myBets'
import { payments } from './payments'
import { registration } from './registration'
import { saferGambling } from './saferGambling'
import { social } from './social'

/** Texts of lazily loaded screens and modals, which wait for them. */
export const laterTexts = {
  ...account,
  ...classicSlip,
  ...myBets,
  ...registration,
  ...payments,
  ...saferGambling,
  ...social,
  ...casino,
}
