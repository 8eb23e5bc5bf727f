/*
 * Turns a bet record into the strings that the lists of bets print. Nothing is stored here: every
 * text is worked out at the call from the record, with translations, feature flags and prices
 * looked up at that moment. The larger functions join the smaller ones, and both the closed row
 * and the amount lines take their returns from the same helper, so they show the same figure. A
 * part that doesn't apply comes back as an empty string, which callers test or filter out before
 * they join.
 */
import { Globals } from '@/base/Globals'
import { isStartingPrice } from '@/betslip/bets/isStartingPrice'
import { placeTermsText } from '@/betslip/legs/placeTermsText'
import { teaserStore } from '@/betslip/teaserStore'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import type { BetHistoryPart, BetRecord } from '@/mybets/stores/betRecords'
import { priceLadder } from '@/net/priceLadder'

// The wording of a bet in the betslip's lists.

const unique = (names: readonly string[]) => [...new Set(names)]

/** No amount of these is 0: the server has then not named it. */
const amountText = (amount: number) => (amount ? formatMoney(amount) : 'N/A')

/**
 * A decimal price wins even when the leg was taken at starting price, so 'SP' stands only while
 * there is no decimal. A leg with neither gets a dash, never an empty text.
 */
export const legOdds = ({ odds }: BetHistoryPart): string =>
  odds.decimal ? priceLadder.convertTo(odds.decimal) : odds.priceType === 'STARTING' ? 'SP' : '-'

/**
 * A leg named "Draw" without a price and with the result NOT_SET reads "Draw@ -  ( NOT SET )". In
 * a bet builder the legs have no prices of their own to show, so the name stands alone.
 */
export function legTitle(leg: BetHistoryPart, buildABet: boolean): string {
  const title = [leg.selectionName, buildABet ? '' : legOdds(leg)].filter(Boolean).join('@ ')
  return `${title}  ( ${leg.resultType.replace('_', ' ')} )`
}

/**
 * Only a teaser names its points, read from the first leg, with 0 when there is none. A bet
 * builder ignores the server's display name and gets a plus sign once its legs belong to more than
 * one event.
 */
function multipleName({ buildABet, betParts, displayName, type }: BetRecord): string {
  if (!buildABet) return type === 'TEASER' ? `${displayName} - ${betParts[0]?.teaserAdjust ?? 0} Points` : displayName
  const spansEvents = unique(betParts.map(({ eventName }) => eventName)).length > 1
  return `${Globals.translate('generic.bet_builder')}${spansEvents ? '+ ' : ''}`
}

function multipleOdds({ type, totalOdds, sport, betParts }: BetRecord): string {
  // This holds only while the total is missing. Once there is a total, it is shown even if a leg
  // ran at starting price.
  if (!totalOdds && betParts.some(isStartingPrice)) return 'SP'
  // The bet's own sport may come without a code, and then the sport tree is asked by id.
  const sportCode = sport?.code || core.sports.tree.getSportById(sport?.id ?? 0)?.code || ''
  const price =
    type === 'TEASER' && teaserStore.getTeaserPrice(sportCode, betParts.length, betParts[0]?.teaserAdjust ?? 0)
  // Any bet but a teaser arrives here with false, and a teaser without a listed price with
  // nothing, so both fall back to the total odds.
  return price ? teaserStore.formattedTeaserPrice(price) : priceLadder.convertTo(totalOdds)
}

/** Every bet but a single. A same-game parlay names each event and competition once. */
export function multipleBetInfo(bet: BetRecord) {
  // For legs in the events A, A and B, an ordinary multiple lists "A, A, B," and a same-game
  // parlay "A,B". The singular heading needs exactly one distinct name in a same-game parlay. Legs
  // without a name add nothing.
  const section = (key: 'eventName' | 'competitionName', one: string, many: string) => {
    const names = bet.betParts.flatMap((leg) => leg[key] || [])
    if (!bet.buildABet) return { heading: many, list: names.map((name) => `${name},`).join(' ') }
    return { heading: unique(names).length === 1 ? one : many, list: unique(names).join(',') }
  }
  // A section whose legs all lack the name is dropped, so no heading stands over an empty list.
  return {
    title: [multipleName(bet), multipleOdds(bet)].filter(Boolean).join('@ '),
    sections: [
      section('eventName', 'Event', 'Events'),
      section('competitionName', 'Competition', 'Competitions:'),
    ].filter(({ list }) => list),
  }
}

/** "50% for $4.75"; empty unless a part of the bet was cashed out. */
export function soldPart({ totalStake, capturedStake, cashedOutAmount }: BetRecord): string {
  // Also keeps the division below away from a total stake of 0, because any captured stake is at
  // least that.
  if (!capturedStake || capturedStake >= totalStake) return ''
  // The captured stake is the part that still runs. With 5 left of 20, the sold share is 100 - 500
  // / 20 = 75%.
  const share = `${Math.round(100 - (100 * capturedStake) / totalStake)}%`
  return cashedOutAmount ? `${share} for ${formatMoney(cashedOutAmount)}` : share
}

/**
 * A 0 means two things: on an open bet the amount is unknown and reads 'N/A', on a settled one it
 * is a real return of nothing and is printed as money.
 */
export function returnsOf(bet: BetRecord): string {
  if (!bet.isSettled) return amountText(bet.potentialPayout)
  return bet.payout === undefined ? 'N/A' : formatMoney(bet.payout)
}

/** Half of the stake is on a place, at a part of the odds. Empty for any other bet. */
export function eachWayText({ winType, type, betParts }: BetRecord): string {
  // The terms belong to a leg, so only a single can state them for the whole bet.
  if (winType !== 'EACH_WAY') return ''
  return `Each Way${type === 'SINGLE' ? placeTermsText(betParts[0]?.placeTerms) : ''}`
}

/** What a closed row tells about its bet. */
export function rowTexts(bet: BetRecord): { title: string; returns: string; slipId: string } {
  // A single is best known by its selection; without a leg or a name it falls back to the display
  // name.
  const name = (bet.type === 'SINGLE' && bet.betParts[0]?.selectionName) || bet.displayName
  // A part that was cashed out returns nothing more.
  const stake = bet.isSettled ? bet.totalStake : bet.capturedStake
  // Both amounts go into one translated sentence, which is left out when the stake is 0.
  const returns = { stake: formatMoney(stake), returns: returnsOf(bet) }
  return {
    title: [name, bet.winType === 'EACH_WAY' && 'Each Way'].filter(Boolean).join(', '),
    returns: stake ? Globals.translate(bet.isSettled ? 'mybets.returned' : 'mybets.to_return', '', returns) : '',
    slipId: `${Globals.translate('mybets.column.slip_id')}: ${bet.id}`.toUpperCase(),
  }
}

/**
 * The lines come in display order: stake, sold part, returns, then boost and total payout if there
 * is a bonus.
 */
export function amountLines(bet: BetRecord): { label: string; amount: string }[] {
  const { totalStake, freeStake } = bet
  // With 4 free out of 10, the free amount stands in the brackets. When the whole stake is free it
  // would repeat the total, so only the words remain.
  const freePart = freeStake < totalStake ? `${formatMoney(freeStake)} ` : ''
  const freeBet = freeStake ? ` (${freePart}${Globals.translate('mybonus.freebet')})` : ''
  const lines = [{ label: 'Stake:', amount: amountText(totalStake) + freeBet }]
  const sold = soldPart(bet)
  if (sold) lines.push({ label: `${Globals.translate('betslip.cashed_out')}:`, amount: sold })
  const label = bet.isSettled ? `${Globals.translate('betslip.returns')}:` : 'Potential Returns:'
  lines.push({ label, amount: returnsOf(bet) })
  if (!bet.potentialBonusWinnings) return lines
  lines.push({ label: `${Globals.translate('betslip.boostAmount')}:`, amount: formatMoney(bet.potentialBonusWinnings) })
  // The flag hides only the total; the boost line above it stays.
  if (!Globals.Features('betslip.hideTotalPayout'))
    lines.push({ label: 'Total payout:', amount: formatMoney(bet.potentialTotalPayout) })
  return lines
}
