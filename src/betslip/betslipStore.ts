import { action, makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { type BetslipTab } from '@/base/modalSlots'
import { core } from '@/core'
import { formatAmount } from '@/core/money'
import { SingleBetSummaryImpl } from './bets/SingleBetSummaryImpl'
import { SystemBet } from './bets/SystemBet'
import { TeaserBet } from './bets/TeaserBet'
import type { BetslipBetType } from './betslipConstants'
import { teaserStore } from './teaserStore'

/** The classic slip: its modal, and its view of the core's bets. */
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

  // Bets

  get singleBets(): readonly SingleBetSummaryImpl[] {
    return core.betslip.betslip.singles.map((bet) => new SingleBetSummaryImpl(bet))
  }

  get singleBetCount(): number {
    return core.betslip.selections.size
  }

  get systemBets(): readonly SystemBet[] {
    const { parlay, systemBets } = core.betslip.betslip
    return [...(parlay ? [parlay] : []), ...systemBets].map((bet) => new SystemBet(bet))
  }

  /** Only layout v2 of the classic slip shows this choice, and a login can switch the layout. */
  dropEachWay(): void {
    for (const bet of [...this.singleBets, ...this.systemBets]) bet.eachWay = false
  }

  /** The parlay of all selections. */
  get combiBets(): readonly SystemBet[] {
    return this.systemBets.filter(({ isCombiBet }) => isCombiBet)
  }

  get filteredSystemBets(): readonly SystemBet[] {
    return this.systemBets.filter(({ isCombiBet }) => !isCombiBet)
  }

  get hasCombiBets(): boolean {
    return this.combiBets.length > 0
  }

  get hasSystemBets(): boolean {
    return this.filteredSystemBets.length > 0
  }

  /** One per sport with teasers, even while its selections don't form a bet yet. */
  get teaserBets(): readonly TeaserBet[] {
    const sports = new Map<string, SingleBetSummaryImpl[]>()
    for (const single of this.singleBets) {
      const sport = single.event?.sport ?? ''
      if (single.sportingSelection.teaser && teaserStore.isTeaserSport(sport))
        sports.set(sport, [...(sports.get(sport) ?? []), single])
    }
    const { teasers } = core.betslip.betslip
    return [...sports].map(
      ([sport, singles]) =>
        new TeaserBet(
          sport,
          singles,
          teasers.find((bet) => bet.selections[0]?.event?.sport === sport),
        ),
    )
  }

  get totalStake(): string {
    return formatAmount(core.betslip.totalStake)
  }

  get estimatedReturns(): string {
    return formatAmount(core.betslip.totalBonusPayout)
  }

  get oddsChanged(): boolean {
    return this.singleBets.some(({ oddsChanged }) => oddsChanged)
  }

  get hasSuspendedBet(): boolean {
    return this.singleBets.some(({ isSuspended }) => isSuspended)
  }

  get containsFreebet(): boolean {
    return [...this.singleBets, ...this.systemBets].some(({ selectedFreeBet }) => selectedFreeBet?.type === 'Freebet')
  }

  // The modal

  get tabs(): readonly string[] {
    return Globals.Features('sports') ? ['sports'] : []
  }

  get isBetslipTabSelected(): boolean {
    return this.activeTab === 'sports' && this.activeSportsTab === 'slip'
  }

  get sportsTabs(): readonly BetslipTab[] {
    const named = Globals.Features('betslip.tabs')
    // Without a tab, the slip would have no button to place a bet.
    const tabs: BetslipTab[] = named.length ? named : ['slip']
    return Globals.Features('betslip.new') ? tabs.filter((tab) => tab !== 'slip') : tabs
  }

  /** With the new slip there is no "slip" tab; asking for it gives the first one. */
  get activeSportsTab(): BetslipTab | undefined {
    return this.sportsTabs.includes(this.askedTab) ? this.askedTab : this.sportsTabs[0]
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
