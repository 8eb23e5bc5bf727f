import { Globals } from '@/base/Globals'
import { hasSelfStakeLimit } from '@/betslip/classic/classicSlots'
import type { Rejection } from '@/core/betslip/betRequests'
import { refusalText } from '@/core/betslip/refusalTexts'
import { formatMoney } from '@/core/money'

/** Reasons that have nothing to do with the location, even when the same reply reports a failed location check. */
const ownReasons = /^(product_visibility|min_stake|unavailable_selection|live_suspension|(pre)?live_odds_\w+)$/

const longestMessage = 100

/** The warning under a rejected row; empty when there is none to show. */
export function warningOf(rejection: Rejection | undefined): string {
  if (!rejection) return ''
  const code = rejection.rejectionReason.toLowerCase()
  if (code === 'betslip_rejected' || (code === 'self_stake_limit' && !hasSelfStakeLimit())) return ''
  const text = (!ownReasons.test(code) && rejection.locationDetails) || reasonText(code, rejection)
  return text.length > longestMessage ? `${text.slice(0, longestMessage)}...` : text
}

/** Without an amount or a text of its own, the reason is worded as on the other slip. */
function reasonText(code: string, rejection: Rejection): string {
  const amount = rejection.limitedStake && formatMoney(rejection.limitedStake, { trimCents: true })
  const text = amount ? Globals.translate(`betslip.error.${code}`, '', { amount }) : ''
  return text || refusalText(rejection)
}
