import { action, makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { type BetslipTab } from '@/base/modalSlots'
import { core } from '@/core'
import type { BetslipBetType } from './betslipConstants'

// The slip's legs, bets and stakes live only in the client core, so this feature's stores hold no copies and need not
// notify each other.

/** The new slip isn't in the modal. */
const withoutNewSlip = (tabs: readonly BetslipTab[]): readonly BetslipTab[] =>
  Globals.Features('betslip.new') ? tabs.filter((tab) => tab !== 'slip') : tabs

/** The classic slip's modal, in which the lists of placed bets stand too. Its bets are in `classicBets`. */
class BetslipStore {
  /** The modal is open: the classic slip or, with the new slip, only the lists of placed bets. */
  showModal = false
  /** The modal shows the receipt instead of its tabs. */
  isShowBetsConfirmation = false
  /** The receipt is in its own modal. */
  showBetPlacedModal = false
  /** The closed slip shows its only bet, with the messages about it. */
  isQuickBetShown = false
  betTypeTab: BetslipBetType = 'singles'
  /** The product whose slip is shown. Only sports has one. */
  activeTab = 'sports'
  private askedTab: BetslipTab = 'slip'

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get singleBetCount(): number {
    return core.betslip.selections.size
  }

  /** Only layout v2 of the classic slip shows this choice, and a login can switch the layout. */
  dropEachWay(): void {
    const { singles, parlay, systemBets } = core.betslip.betslip
    for (const bet of [singles, parlay ?? [], systemBets].flat()) bet.eachWay = false
  }

  get tabs(): readonly string[] {
    return Globals.Features('sports') ? ['sports'] : []
  }

  get isBetslipTabSelected(): boolean {
    return this.activeTab === 'sports' && this.activeSportsTab === 'slip'
  }

  get sportsTabs(): readonly BetslipTab[] {
    const named = Globals.Features('betslip.tabs')
    // Without a tab, the slip would have no button to place a bet.
    return withoutNewSlip(named.length ? named : ['slip'])
  }

  /** A row above the others, which can have the slip in their place. */
  get mainTabs(): readonly BetslipTab[] {
    return withoutNewSlip(Globals.Features('betslip.mainTabs') ?? [])
  }

  /** The first one for a tab that the modal doesn't have, as the slip with the new slip. */
  get activeSportsTab(): BetslipTab | undefined {
    const { mainTabs, sportsTabs, askedTab } = this
    return [...mainTabs, ...sportsTabs].includes(askedTab) ? askedTab : sportsTabs[0]
  }

  toggleBetslipTab(tab: string): void {
    this.activeTab = tab
  }

  toggleBetslipSportsTab(tab: BetslipTab): void {
    this.askedTab = tab
  }

  selectBetTypeTab(type: BetslipBetType): void {
    this.betTypeTab = type
  }

  /** The page beneath stays live, and so do the prices on the slip. */
  toggleBetslipModal(open: boolean): void {
    this.showModal = open
    if (!open) this.isShowBetsConfirmation = false
  }

  openAndNavigate(tab: BetslipTab = 'slip'): void {
    this.askedTab = tab
    this.toggleBetslipModal(true)
  }

  /** Shows the selections, in whichever slip the brand uses. */
  openSlip(): void {
    if (!Globals.Features('betslip.new')) this.openAndNavigate('slip')
    else if (!core.betslip.isOpen) core.betslip.onToggleBetslip()
  }

  /** A login can switch to the classic slip, which then opens in place of the new one. */
  followLayout(): void {
    if (Globals.Features('betslip.new') || !core.betslip.isOpen) return
    core.betslip.onToggleBetslip()
    this.openSlip()
  }

  /** The view calls what this returns when it goes. */
  showQuickBet(): () => void {
    this.isQuickBetShown = true
    return action(() => (this.isQuickBetShown = false))
  }

  /** For the button that toggles the modal. */
  navigateToBetslipModal(): void {
    if (this.showModal) this.toggleBetslipModal(false)
    else this.openAndNavigate()
  }

  showBetsConfirmation(): void {
    this.showModal = true
    this.isShowBetsConfirmation = true
  }

  toggleBetPlacedModal(show: boolean): void {
    this.showBetPlacedModal = show
  }
}

export const betslipStore = new BetslipStore()
