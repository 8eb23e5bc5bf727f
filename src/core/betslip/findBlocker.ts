import { when } from 'mobx'
import { brokenLimit } from '@/core/bets/usableBonus'
import { betBonusOf, bonuses } from '@/core/bonuses/bonuses'
import { config } from '@/core/config'
import { currencySymbol } from '@/core/money'
import { oddsConverter } from '@/core/sports/oddsConverter'
import { devWarn } from '@/platform/devWarn'
import type { Bet } from './Bet'
import { betslipInputs } from './betslipInputs'
import { textOf } from './refusalTexts'

/** Why these bets can't be placed now; empty if they can. */
export async function findBlocker(bets: readonly Bet[]): Promise<string> {
  const broken = bets.map(limitText).findLast(Boolean)
  if (broken) return broken
  if (await bonusReturns(bets)) return textOf('betslip.changed_before_sending')
  try {
    // Soon after a login a location check may be running already, or start at any moment.
    if (!(await locationCheckEnds())) return textOf('betslip.error.geocomply_unknown_error')
    const blocker = await betslipInputs.beforePlaceBet?.()
    return blocker || ((await locationCheckEnds()) ? '' : textOf('betslip.error.geocomply_unknown_error'))
  } catch (error) {
    devWarn('The checks before placing have failed', error)
    return textOf('betslip.error.betslip_failure')
  }
}

/** After a login the bonuses may still be loading. A bet whose bonus comes back is no longer the one pressed for. */
async function bonusReturns(bets: readonly Bet[]): Promise<boolean> {
  const waiting = bets.filter(({ lacksBonus }) => lacksBonus)
  if (!waiting.length || bonuses.areKnown) return false
  await when(() => bonuses.areKnown, { timeout: 10_000 }).catch(() => undefined)
  return waiting.some(({ lacksBonus }) => !lacksBonus)
}

/**
 * The message for a bet whose bonus has gone, as it pays less than the customer has seen. Ask after the lookup of earlier
 * placements: one of them may have used the bonus.
 */
export function takeOffLostBonus(bets: readonly Bet[]): string {
  const lost = bets.filter(({ lacksBonus }) => lacksBonus)
  for (const bet of lost) bet.onBonusSelect(0)
  return lost.length ? textOf('betslip.bonus_lost') : ''
}

/** The message for the bonus limit that a bet violates; empty when there is none. */
function limitText({ selectedBonus, stakeUnderLimits, price }: Bet): string {
  const bonus = selectedBonus && betBonusOf(selectedBonus.data)
  const broken = bonus && brokenLimit(bonus.rules, { stake: stakeUnderLimits, odds: price, currency: config.currency })
  if (!broken) return ''
  const { limit, value } = broken
  const odds = oddsConverter.convertDecimalTo(value)
  return textOf(`betslip.error.${limit}_${bonus.type}`, {
    currency: currencySymbol(),
    minStake: value,
    maxStake: value,
    minOdds: odds,
    maxOdds: odds,
    boost: selectedBonus.data.bonus.oddsBoost?.boostPercentage,
  })
}

/** False when the check is still running after this long; the customer then has to press again. */
const locationCheckEnds = (): Promise<boolean> =>
  when(() => !betslipInputs.isGeoUpdateInProgress, { timeout: 20_000 }).then(
    () => true,
    () => false,
  )
