/*
 * Works out the texts and flags that a receipt shows for one accepted bet. Nothing is stored: each
 * getter reads the bet from the current props. Two private getters come first, whether a selection
 * has a starting price and how large the boost is, and the odds and the returns build on them. A
 * boost won at the wheel is looked up by bet id and its gain is added to the server's payout.
 */
import { isStartingPrice } from '@/betslip/bets/isStartingPrice'
import { receiptWheel } from '@/betslip/classic/classicSlots'
import type { AcceptedBet } from '@/betslip/placedBets'
import { boostedPrice, returns } from '@/core/bets/returns'
import { formatMoney } from '@/core/money'
import { PropsModel } from '@/ui/binding/PropsModel'
import { convertOdds } from './receiptLegs'

interface ReceiptBetItemProps {
  bet: AcceptedBet
  isOneBetOnly: boolean
}

export class ReceiptBetItemPM extends PropsModel<ReceiptBetItemProps> {
  private get bet(): AcceptedBet {
    return this.props.bet
  }

  private get isSingle(): boolean {
    return this.bet.betType === 'SINGLE'
  }

  /** A single among several bets has its amounts in its leg's row instead. */
  get showFooter(): boolean {
    return this.props.isOneBetOnly || !this.isSingle
  }

  get hasSpinWheel(): boolean {
    return receiptWheel()?.hasWheel(this.bet.betId) ?? false
  }

  private get hasSPSelection(): boolean {
    return this.bet.betPartsHistory.some(isStartingPrice)
  }

  /** A percentage. The bet's own boost counts over one that the wheel gave. */
  private get boost(): number {
    const { oddsBoostBonus, oddsBoostBonusPcnt, betId } = this.bet
    return oddsBoostBonus ? oddsBoostBonusPcnt : (receiptWheel()?.wonOddsBoost(betId) ?? 0)
  }

  get isBoosted(): boolean {
    return this.bet.oddsBoostBonus || this.boost > 0
  }

  get betOdds(): string {
    // One leg at its starting price leaves the whole bet without a price, so a combined bet shows
    // no odds at all.
    if (this.hasSPSelection) return this.isSingle ? 'SP' : ''
    const { totalPrice, betPartsHistory } = this.bet
    // A single without a total price falls back to the odds of its first leg, and a combined bet
    // to 0.
    return convertOdds(totalPrice || (this.isSingle ? betPartsHistory[0]?.odds.decimal : 0))
  }

  get boostedOdds(): string {
    const { totalPrice } = this.bet
    return this.hasSPSelection || !totalPrice ? '' : convertOdds(boostedPrice(totalPrice, this.boost))
  }

  get stakeValue(): string {
    return formatMoney(this.bet.totalStake)
  }

  get returnsValue(): string {
    const { potentialPayout, potentialTotalPayout, potentialBonusWinnings, oddsBoostBonus } = this.bet
    // A payout that is absent or 0 reads the same as one that a starting price leaves open.
    if (this.hasSPSelection || !potentialPayout) return 'N/A'
    // The total payout counts just for a boosted bet, and only when it isn't 0. Otherwise the
    // plain payout stands.
    const isBoosted = oddsBoostBonus || potentialBonusWinnings > 0
    return formatMoney(((isBoosted && potentialTotalPayout) || potentialPayout) + this.wonByWheel)
  }

  /** What a boost won at the wheel adds to the payout as the server gave it at the placement. Only wins are boosted. */
  private get wonByWheel(): number {
    const { totalPrice: price, totalStake, isEachWay, oddsBoostBonus } = this.bet
    // For the bet's own boost `boost` is above 0 too, so it has to be ruled out here or it would
    // be added to the payout again.
    if (!this.boost || oddsBoostBonus) return 0
    // Half of an each-way stake is on the win: of a total of 20, 10 goes in. Both calls get this
    // same win, so their difference is the boost's share alone.
    const win = { legs: [], price, stake: isEachWay ? totalStake / 2 : totalStake }
    return returns({ ...win, boostPercent: this.boost }) - returns(win)
  }
}
