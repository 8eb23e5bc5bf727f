import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { hasSelfStakeLimit } from '@/betslip/classic/classicSlots'
import { placeBetStore } from '@/betslip/placeBetStore'
import type { RejectedBet } from '@/betslip/placedBets'
import { refusalText } from '@/core/betslip/refusalTexts'
import { formatMoney } from '@/core/money'

/** The rejection reasons, in lower case, that a row treats in its own way. */
export const BetslipErrorCodes = {
  betslip_rejected: 'betslip_rejected',
  self_stake_limit: 'self_stake_limit',
} as const

/** Reasons that have nothing to do with the location, even when the same reply reports a failed location check. */
const ownReasons = /^(product_visibility|min_stake|unavailable_selection|live_suspension|(pre)?live_odds_\w+)$/

const longestMessage = 100

/** The warnings under rejected rows. */
class BetslipErrorStore {
  private dismissed: readonly RejectedBet[] = []

  constructor() {
    makeAutoObservable<this, 'dismissed'>(this, { dismissed: observableRef }, { autoBind: true })
  }

  /** Hides the warnings of all rows, until the next placement. */
  removeError(): void {
    this.dismissed = placeBetStore.rejectedBets
  }

  /** The warning under the row of the bet with this id; empty when there is none to show. */
  getErrorMessageById(id: string): string {
    const status = placeBetStore.rejectedBets.find((bet) => bet.id === id)
    if (!status || this.dismissed.includes(status)) return ''
    const code = status.rejectionReason.toLowerCase()
    if (code === BetslipErrorCodes.betslip_rejected) return ''
    if (code === BetslipErrorCodes.self_stake_limit && !hasSelfStakeLimit()) return ''
    const text = (!ownReasons.test(code) && status.geolocationFailureDetails) || reasonText(code, status)
    return text.length > longestMessage ? `${text.slice(0, longestMessage)}...` : text
  }
}

/** Without an amount or a text of its own, the reason is worded as on the other slip. */
function reasonText(code: string, { rejectionReason, limitedStake }: RejectedBet): string {
  const amount = limitedStake && formatMoney(limitedStake, { trimCents: true })
  const text = amount ? Globals.translate(`betslip.error.${code}`, '', { amount }) : ''
  return text || refusalText({ status: 'REJECTED', rejectionReason, limitedStake })
}

export const betslipErrorStore = new BetslipErrorStore()
