/*
 * Decides which kinds of bet can be chosen and which one is open, for the strip and the pager
 * alike. The chosen tab lives in betslipStore, and until mount has run selectedTab answers with
 * the initial tab worked out from the slip. Mounting stores the tab and clears stakes that would
 * be out of sight. In layout v2 it also starts a reaction that moves to the default tab when the
 * available kinds change.
 */
import { makeAutoObservable, reaction } from 'mobx'
import { Globals } from '@/base/Globals'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { ClassicBet } from '@/betslip/bets/ClassicBet'
import { classicBets } from '@/betslip/bets/classicBets'
import { BetslipBetTypes, type BetslipBetType } from '@/betslip/betslipConstants'
import { betslipController } from '@/betslip/betslipController'
import { betslipStore } from '@/betslip/betslipStore'
import { core, type Bet } from '@/core'

const { singles, multiple, system, teaser, bab } = BetslipBetTypes

/**
 * Both same-game types share the bet builder tab, so this mapping can't be reversed.
 */
const tabOfBet: Record<Bet['betType'], BetslipBetType> = {
  SINGLE: singles,
  PARLAY: multiple,
  SYSTEM: system,
  TEASER: teaser,
  SGP: bab,
  SGP_PLUS: bab,
}

export class BetTypeTabsPM {
  private readonly alwaysShowSubTabs = Boolean(Globals.Features('betslip.alwaysShowSubTabs'))
  private isStarted = false

  constructor() {
    // The methods are passed on bare, such as autoSwitchTabs to the reaction and onChangePage to
    // the pager, and would lose "this" without autoBind.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  mount() {
    const isV2 = Globals.Features('betslip.v2')
    // Taken before the loop below, which clears some of the staked bets that this choice depends
    // on.
    const initialTab = this.getInitialTab()
    betslipStore.selectBetTypeTab(isV2 ? initialTab : singles)
    this.isStarted = true
    // A login can switch the layout. What this one can't show must not be placed out of sight.
    for (const bet of core.betslip.stakedBets) {
      const tab = tabOfBet[bet.betType]
      // Layout v2 keeps only stakes of the tab that opens: with a single staked first and a parlay
      // after it, singles opens and the parlay is cleared. The other layouts keep the stake of
      // each kind that is enabled.
      if (isV2 ? tab !== initialTab : !this.isEnabled(tab)) new ClassicBet(bet).clear()
    }
    if (!isV2) return void betslipStore.dropEachWay()
    // Joined into a string, the flags are compared by value. A new array would count as a change
    // each time it was computed. The returned disposer ends the reaction.
    return reaction(
      () => [classicBets.hasCombiBets, classicBets.hasSystemBets, betBuilderStore.building].join(),
      this.autoSwitchTabs,
    )
  }

  get selectedTab(): BetslipBetType {
    return this.isStarted ? betslipStore.betTypeTab : this.getInitialTab()
  }

  /** The strip of layout v2. */
  get tabs() {
    const { building } = betBuilderStore
    const { translate } = Globals
    const tab = (type: BetslipBetType, title: string, visible: boolean) => ({
      type,
      title,
      visible,
      enabled: this.isEnabled(type),
    })
    return [
      tab(singles, translate('betslip.singles'), true),
      tab(multiple, translate('betslip.bet_tab_name.multiple'), !building),
      tab(bab, translate('generic.bet_builder'), building),
      tab(system, translate('betslip.system_bets'), true),
      tab(teaser, 'Teaser', Globals.Features('betslip.teaser')),
    ]
  }

  /** The pager of layouts v1 and v3. The parlay page holds the system bets too. */
  get pages() {
    const { singleBetCount } = betslipStore
    const { hasCombiBets, hasSystemBets } = classicBets
    const { translate } = Globals
    // A page can be both enabled and isDisabled. With alwaysShowSubTabs, no combination or system
    // bets and no bet being built, the parlay page is both.
    const page = (type: BetslipBetType, title: string, isDisabled: boolean, enabled = this.isEnabled(type)) => ({
      type,
      title,
      enabled,
      isDisabled,
    })
    return [
      page(singles, translate('betslip.singles'), !singleBetCount),
      page(
        multiple,
        translate('betslip.bet_tab_name.multiple'),
        !hasCombiBets && !hasSystemBets,
        this.isEnabled(multiple) || this.isEnabled(system),
      ),
      page(teaser, translate('betslip.teaser_tab.name') || 'Teaser', singleBetCount <= 1),
      page(bab, translate('generic.bet_builder'), false),
    ]
  }

  /** Counted among the pages that exist. */
  get initialPage(): number {
    const tab = this.getInitialTab()
    const pages = this.pages.filter(({ enabled }) => enabled).map(({ type }) => type)
    // While a bet is being built, only the builder page is enabled, so its index is 0 although it
    // comes last in pages. System bets open the parlay page, and a kind without a page falls back
    // to the first.
    return Math.max(0, pages.indexOf(tab === system ? multiple : tab))
  }

  onTabPress(type: BetslipBetType): void {
    betslipStore.selectBetTypeTab(type)
    // Outside the bet builder each press clears the stakes, even on the open tab. Automatic
    // switches come through here too and clear them in the same way.
    if (!betBuilderStore.building || type === bab) betslipController.clearStakes()
  }

  onChangePage({ title }: { title: string }): void {
    if (Globals.Features('betslip.clearStakesOnTabChange')) betslipController.clearStakes()
    otherLevelsTracker.registerEvent('browse', { Category: 'Bet type navigation', SubCategory: title })
  }

  /** A stake entered earlier is placed with the next press, so it must not open out of sight on another tab. */
  private getInitialTab(): BetslipBetType {
    // Only the first staked bet counts. If its kind is not enabled, the default tab is used.
    const [staked] = core.betslip.stakedBets
    const tab = staked && tabOfBet[staked.betType]
    return tab && this.isEnabled(tab) ? tab : this.defaultTab
  }

  /**
   * Parlays win over system bets where both exist, and an empty slip opens singles.
   */
  private get defaultTab(): BetslipBetType {
    if (betBuilderStore.building) return bab
    if (classicBets.hasCombiBets) return multiple
    return classicBets.hasSystemBets ? system : singles
  }

  private autoSwitchTabs(): void {
    // Accepted bets have just left the slip: those that were rejected keep their stakes.
    if (!betslipStore.isShowBetsConfirmation) this.onTabPress(this.defaultTab)
  }

  private isEnabled(type: BetslipBetType): boolean {
    // The builder excludes the other kinds, and this comes first so that alwaysShowSubTabs can't
    // mix them. Past this line the type is never bab, so hasBets needs no entry for it.
    if (betBuilderStore.building || type === bab) return betBuilderStore.building && type === bab
    const hasBets = {
      [singles]: betslipStore.singleBetCount > 0,
      [multiple]: classicBets.hasCombiBets,
      [system]: classicBets.hasSystemBets,
      [teaser]: Globals.Features('betslip.teaser') && betslipStore.singleBetCount > 1,
    }
    return this.alwaysShowSubTabs || hasBets[type]
  }
}
