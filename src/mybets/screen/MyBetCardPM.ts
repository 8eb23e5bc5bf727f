/*
 * Works out the texts and flags for a bet card and for the rows of its legs. The components make a
 * model from their props and read its getters, which compute afresh each time from the record,
 * feature flags and odds format; for the cash-out tab the cash-out store is asked as well. Getters
 * build on each other: being cashed out steers the header, a leg at starting price steers odds and
 * payout, and a place decides between won and lost. Returns and sold parts use the same helpers as
 * the betslip's lists.
 */
import { Globals } from '@/base/Globals'
import { isStartingPrice } from '@/betslip/bets/isStartingPrice'
import { placeTermsText } from '@/betslip/legs/placeTermsText'
import { preBuiltLegs } from '@/betslip/legs/preBuiltLegs'
import { core } from '@/core'
import { boostedPrice } from '@/core/bets/returns'
import { formatMoney } from '@/core/money'
import { serverNow } from '@/core/serverTime'
import { formatTime } from '@/mybets/formatTime'
import { returnsOf, soldPart } from '@/mybets/history/betTexts'
import type { BetHistoryPart, BetRecord } from '@/mybets/stores/betRecords'
import { cashoutStore } from '@/mybets/stores/cashoutStore'

// These models only derive texts. They are made while drawing, so a recycled card never shows another bet's.

const convert = (decimal: number | undefined) => core.sports.oddsConverter.convertDecimalTo(decimal, Globals.oddsType)

export interface MyBetCardProps {
  bet: BetRecord
  /** The cash-out tab is selected. */
  isCashout: boolean
}

export class MyBetCardPM {
  readonly bet: BetRecord
  private readonly isCashout: boolean

  constructor({ bet, isCashout }: MyBetCardProps) {
    this.bet = bet
    this.isCashout = isCashout
  }

  /**
   * The record may still be open right after a full cash-out, so on the cash-out tab the store's
   * word is enough. On the other tabs only the record counts, and the same bet keeps its plain
   * header there until the record changes.
   */
  get isCashedOut(): boolean {
    return this.bet.displayStatus === 'CASHED' || (this.isCashout && cashoutStore.isFullyCashedOut(this.bet.id))
  }

  get isEachWay(): boolean {
    return this.bet.winType === 'EACH_WAY'
  }

  /**
   * One such leg is enough to leave the whole bet without fixed odds.
   */
  get hasSPParts(): boolean {
    return this.bet.betParts.some(isStartingPrice)
  }

  /**
   * Cashed out is tested first, so it wins over any result. An open or void bet gets undefined,
   * and the card then keeps its neutral header.
   */
  get headerColor(): 'cashed' | 'won' | 'lost' | undefined {
    if (this.isCashedOut) return 'cashed'
    return this.bet.displayStatus === 'WIN' ? 'won' : this.bet.displayStatus === 'LOSE' ? 'lost' : undefined
  }

  get headerText(): readonly [bold: string, rest: string] {
    // The status of an open bet is dropped here, so that it falls through to the cash-out test or
    // the date.
    const status = this.bet.isSettled ? this.bet.displayStatus : undefined
    // A win with a payout of 0 or none shows the word alone.
    if (status === 'WIN')
      return [Globals.translate('mybets.bet_status.won'), this.bet.isSettled && this.bet.payout ? this.payoutText : '']
    if (status === 'LOSE') return [Globals.translate('mybets.bet_status.lost'), '']
    if (status === 'VOID') return [Globals.translate('mybets.bet_status.voided'), '']
    // Reached both by a settled bet with the status CASHED and by an open one that was just sold
    // whole.
    if (this.isCashedOut) return [Globals.translate('mybets.bet_status.cashed'), '']
    const day = formatTime(this.bet.betTime, 'MMMM D, YYYY')
    // Without a usable time the shorter wording avoids a dangling "on".
    return [day ? 'Bet Placed on ' : 'Bet Placed', day]
  }

  /**
   * A multiple of three legs reads "3 Folds"; any other bet shows its type as the server wrote it.
   */
  get foldsOrRacingMessage(): string {
    const { type, betParts } = this.bet
    return type === 'MULTIPLE' ? `${betParts.length} Folds` : type
  }

  get formattedOdds(): string {
    const { type, betParts, totalOdds } = this.bet
    // A multiple with a leg at starting price has no total to show, and the empty text leaves the
    // place blank.
    if (this.hasSPParts) return type === 'SINGLE' ? 'SP' : ''
    // A single takes the price of its leg and falls back to the total when that is 0 or missing.
    return convert((type === 'SINGLE' && betParts[0]?.odds.decimal) || totalOdds)
  }

  /**
   * Total odds of 1 or less, including 0, have no winnings to boost. The empty text keeps the card
   * from drawing a second price.
   */
  get boostedOdds(): string {
    const { boosted, totalOdds, oddsBoostBonusPcnt } = this.bet
    return boosted && totalOdds > 1 ? convert(boostedPrice(totalOdds, oddsBoostBonusPcnt)) : ''
  }

  /**
   * While a leg waits for its starting price no return can be foretold; after settlement the real
   * payout is shown.
   */
  get payoutText(): string {
    return this.hasSPParts && !this.bet.isSettled ? 'N/A' : returnsOf(this.bet)
  }

  /**
   * The card uses the labels as keys, so no two lines may share one.
   */
  get stakeLines(): readonly (readonly [label: string, amount: string])[] {
    const { freeStake, totalStake, bonusStakes } = this.bet
    // A bet that is wholly free starts without a total, for instance 10 free of 10.
    const lines: [string, string][] = freeStake < totalStake ? [['Total Stake', formatMoney(totalStake)]] : []
    const sold = soldPart(this.bet)
    if (sold) lines.push([Globals.translate('betslip.cashed_out'), sold])
    if (!Globals.Features('betslip.showBonusCashStake')) return lines
    // A stake of 20 with 5 from bonus leaves 15 in cash. A bonus part above the total gives 0 and
    // not a negative amount.
    const cashStake = Math.max(0, totalStake - bonusStakes)
    return [...lines, ['Bonus Stake', formatMoney(bonusStakes)], ['Cash Stake', formatMoney(cashStake)]]
  }

  /**
   * A bet can have several of these at once but the card has room for one, so the order of the
   * tests is the order of precedence. Undefined means that neither icon nor message is drawn.
   */
  get enhancement() {
    const { partialInsurance, insurance, losingMultiplesCut: cut, boosted, freeBet } = this.bet
    if (partialInsurance)
      return { icon: '@spinwheel_partinsurance', message: `${cut} ${cut === 1 ? 'leg' : 'legs'} covered` } as const
    if (insurance)
      return { icon: '@spinwheel_full_insurance', message: Globals.translate('betslip.bonus.full_insurance') } as const
    if (boosted) return { icon: '@spinwheel_odds_boost', message: 'Boosted' } as const
    return freeBet ? ({ icon: '@spinwheel_freebet', message: Globals.translate('mybets.freebet') } as const) : undefined
  }
}

export interface MyBetPartProps {
  betPart: BetHistoryPart
  isEachWay: boolean
  /** The server says whether the event is in play also for a settled bet, where it means nothing. */
  isOpen: boolean
}

export class MyBetPartPM {
  constructor(private readonly props: MyBetPartProps) {}

  get isPlace(): boolean {
    return this.props.betPart.resultType === 'PLACE' && this.props.isEachWay
  }

  /**
   * A place in an each-way bet counts as won, because half of the stake was on it.
   */
  get isWin(): boolean {
    return this.props.betPart.resultType === 'WIN' || this.isPlace
  }

  /**
   * The same PLACE result loses in a bet that was on the win only.
   */
  get isLose(): boolean {
    return ['LOSE', 'PLACE'].includes(this.props.betPart.resultType) && !this.isPlace
  }

  get isInPlay(): boolean {
    return this.props.isOpen && this.props.betPart.eventIsInplay
  }

  /**
   * A result other than win, place or lose also counts here, though resultText is empty for it.
   * Such a leg shows neither its time nor an outcome.
   */
  get hasResults(): boolean {
    return this.props.betPart.resultType !== 'NOT_SET'
  }

  /**
   * The place must be tested first, since isWin is true for it as well.
   */
  get resultText(): string {
    return this.isPlace ? 'Placed' : this.isWin ? 'Won' : this.isLose ? 'Lost' : ''
  }

  get formattedOdds(): string {
    const { betPart } = this.props
    return isStartingPrice(betPart) ? 'SP' : convert(betPart.odds.decimal)
  }

  get eventTimeText(): string {
    const { eventTime } = this.props.betPart
    // A missing time makes this minus infinity, which fails the test below and leaves the case to
    // formatTime. The server's clock is used, so a wrong clock on the device doesn't shift the
    // minutes.
    const elapsed = serverNow() - (eventTime ?? Infinity)
    // After 150,000 ms this reads "Started 2 mins ago". An event in play ahead of its planned
    // start shows the date instead of negative minutes.
    return this.isInPlay && elapsed >= 0
      ? `Started ${Math.trunc(elapsed / 60_000)} mins ago`
      : formatTime(eventTime, 'MMMM D, YYYY h:mm A')
  }

  get eachWayTerms(): string {
    return placeTermsText(this.props.betPart.placeTerms)
  }

  /**
   * In React Native 0 lifts the limit on lines, while 1 cuts a long text off.
   */
  get numberOfLines(): number {
    return Globals.Features('myBets.wrapBetText') ? 0 : 1
  }

  /** Undefined unless the leg is a pre-built same-game parlay. */
  get preBuiltAccaLines(): string[] | undefined {
    const { market, selectionName } = this.props.betPart
    const isPreBuiltAcca = Globals.Features('markets.preBuiltAccaCustomDisplay') && market.code.includes(':ACCA:')
    // The row tests only whether there is an array, so even an empty one selects the pre-built
    // layout.
    return isPreBuiltAcca ? preBuiltLegs(selectionName) : undefined
  }
}
