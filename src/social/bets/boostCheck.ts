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

/** The copied bet whose boost was on the slip at the last press. */
let promisedBetId: number | undefined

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
  const stake = betslip.betslip.parlay?.stakeCents ?? 0
  if (!copiedBet?.boost || !comboBoost || !stake || stake < toCents(comboBoost.minStake)) {
    promisedBetId = undefined
    return ''
  }

  const { boost, ...unboosted } = copiedBet
  promisedBetId = Number(copiedBet.referredBetId)
  const poster = await within(
    checkTimeout,
    social.getCurrentAccountById(boost.posterId).catch(() => undefined),
  )
  const current = poster?.comboBoosts.find(({ id }) => id === String(copiedBet.comboBoostId))
  const copies = poster?.socialBetsByComboId.find(({ _openBet }) => Number(_openBet.id) === promisedBetId)
  // On another device, perhaps.
  const isOwnClaim = copies?._openBet.comboRebetAccounts.includes(session.accountId)
  if (!current || !(isUsedUp(current) || isOwnClaim) || betslip.copiedBet !== copiedBet) return ''
  promisedBetId = undefined
  // The boost's id stays, so that a repeat of an unanswered request is still the same request.
  betslip.copiedBet = unboosted
  return Globals.translate('social.boost.ran_out')
}

function reportMissingBoost(placed: typeof placeBetStore.successBets): void {
  const copy = placed.find(({ referredBetId }) => promisedBetId !== undefined && referredBetId === promisedBetId)
  if (!copy) return
  promisedBetId = undefined
  if (!copy.potentialBonusWinnings && session.isLoggedIn)
    showAlert(Globals.translate('betslip.betslip'), Globals.translate('social.boost.missed'))
}
