/*
 * Supplies the sub-tab rows with their tabs, labels and press handler. The active tab comes from
 * the store, and a press writes it back there, so both rows follow the same value.
 */
import { Globals } from '@/base/Globals'
import type { BetslipTab } from '@/base/modalSlots'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { betslipStore } from '@/betslip/betslipStore'
import { accountStore } from '@/session/account/accountStore'
import { capitalised } from '@/ui/format/texts'

/**
 * From a tab's name to the last part of its text key: 'settled' reads `betslip.tabs.closed_bets`.
 */
const labelKeys = new Map(
  Object.entries({ slip: 'betslip', open: 'open_bets', settled: 'closed_bets', cashout: 'cashout' } as const),
)

export class BetslipSubTabsPM {
  get tabs(): readonly BetslipTab[] {
    // Layout v2 takes the slip out of this row, so 'slip' is never among its tabs there.
    const { sportsTabs } = betslipStore
    return Globals.Features('betslip.v2') ? sportsTabs.filter((tab) => tab !== 'slip') : sportsTabs
  }

  get activeTab(): BetslipTab | undefined {
    return betslipStore.activeSportsTab
  }

  get mainTabs(): readonly BetslipTab[] {
    return betslipStore.mainTabs
  }

  /**
   * Without main tabs this is the only row, so it stays. With them it shows only while one of its
   * own tabs is active: for open, settled and cashout it disappears once 'slip' is pressed.
   */
  get showMyBetsSubTabs(): boolean {
    return !this.mainTabs.length || this.tabs.some((tab) => tab === this.activeTab)
  }

  /** Empty for a tab that the server's settings name and the app doesn't know. */
  getTabText(tab: BetslipTab): string {
    const key = labelKeys.get(tab)
    return key ? capitalised(Globals.translate(`betslip.tabs.${key}`).toLowerCase()) : ''
  }

  onTabPress(tab: BetslipTab): void {
    betslipStore.toggleBetslipSportsTab(tab)
    // Without an account, only a press on the slip is tracked. The tab changes in either case.
    if (accountStore.account || tab === 'slip')
      otherLevelsTracker.registerEvent('browse', { Category: 'Betslip tab navigation', SubCategory: tab })
  }
}
