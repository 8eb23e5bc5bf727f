import { reaction } from 'mobx'
import { Globals } from '@/base/Globals'
import { placeBetStore } from '@/betslip/placeBetStore'
import { core } from '@/core'
import { toCents } from '@/core/bets/returns'
import { session } from '@/core/session'
import { social } from '@/core/social/social'
import { within } from '@/core/within'
import { showAlert } from '@/ui/overlays/showAlert'
import { isUsedUp } from './comboBoost'

/** A bet does not wait longer for the social service. */
const checkTimeout = 3000

/** The copied bet whose boost was on the slip at the last press, and the lowest payout that can hold the boost. */
let promised: { betId: number; leastPayout: number } | undefined

/**
 * After a bet was copied, its boost's claims can run out, or the customer uses theirs on another device. The server then
 * places the bet without the boost. So the claims are read again at the press, and a boost that is lost even after that
 * is reported with the receipt.
 */
export function guardComboBoosts(): void {
  const { beforePlaceBet: findBlocker } = core.betslip
  // First, so that the proof of location is not spent on a bet that stops here.
  core.betslip.beforePlaceBet = async () => (await findLostBoost()) || ((await findBlocker?.()) ?? '')
  reaction(() => placeBetStore.successBets, reportMissingBoost)
}

/** Takes a used-up boost off the slip, and returns the reason to stop this press. */
async function findLostBoost(): Promise<string> {
  const { betslip } = core
  const { copiedBet, comboBoost } = betslip
  const { parlay } = betslip.betslip
  if (!copiedBet?.boost || !comboBoost || !parlay?.stakeCents || parlay.stakeCents < toCents(comboBoost.minStake)) {
    promised = undefined
    return ''
  }

  const { boost, ...unboosted } = copiedBet
  const betId = Number(copiedBet.referredBetId)
  // Half of the boost, as the server may round it, or the price may move a little.
  promised = { betId, leastPayout: parlay.payout + parlay.bonusAmount / 2 }
  const poster = await within(
    checkTimeout,
    social.getCurrentAccountById(boost.posterId).catch(() => undefined),
  )
  const current = poster?.comboBoosts.find(({ id }) => id === String(copiedBet.comboBoostId))
  const copies = poster?.socialBetsByComboId.find(({ _openBet }) => Number(_openBet.id) === betId)
  // On another device, perhaps.
  const isOwnClaim = copies?._openBet.comboRebetAccounts.includes(session.accountId)
  if (!current || !(isUsedUp(current) || isOwnClaim) || betslip.copiedBet !== copiedBet) return ''
  promised = undefined
  // The boost's id stays, so that a repeat of an unanswered request is still the same request.
  betslip.copiedBet = unboosted
  return Globals.translate('social.boost.ran_out')
}

function reportMissingBoost(placed: typeof placeBetStore.successBets): void {
  const copy = placed.find(({ referredBetId }) => promised && referredBetId === promised.betId)
  if (!copy || !promised) return
  const { leastPayout } = promised
  promised = undefined
  // Some servers raise the price itself, and name no winnings from the boost.
  const payout = Math.max(copy.potentialPayout, copy.potentialTotalPayout)
  const isBoosted = copy.potentialBonusWinnings > 0 || !payout || payout >= leastPayout
  if (!isBoosted && session.isLoggedIn)
    showAlert(Globals.translate('betslip.betslip'), Globals.translate('social.boost.missed'))
}
