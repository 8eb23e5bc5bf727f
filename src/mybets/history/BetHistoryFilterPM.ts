/*
 * Decides what the filter bar shows for one kind of bet list, and passes its choices on to the
 * shared stores. The type is fixed at construction. The getters derive everything else from it,
 * the stores and the feature settings, so there is no copy to keep in step.
 */
import type { Dayjs } from 'dayjs'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { toCents } from '@/core/bets/returns'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore, settledFilters, type SettledFilter } from '@/mybets/stores/settledBetsStore'
import { firstHistoryDay } from '@/registration/store/firstHistoryDay'

export interface BetHistoryFilterProps {
  type: 'open' | 'settled'
}

export class BetHistoryFilterPM {
  private readonly type: BetHistoryFilterProps['type']

  constructor({ type }: BetHistoryFilterProps) {
    this.type = type
  }

  get store() {
    return this.type === 'open' ? openBetsStore : settledBetsStore
  }

  get minDate(): Dayjs {
    return firstHistoryDay()
  }

  get initialLifetimeRangeSelected(): boolean {
    return this.type === 'open' && Globals.Features('betslip.historyFilter.initialLifetimeRangeSelected')
  }

  get filters(): readonly SettledFilter[] {
    return this.type === 'settled' ? settledFilters : []
  }

  get filterSelected(): SettledFilter {
    return settledBetsStore.filter
  }

  /** The customer's own money in all open bets, in whole dollars. Empty where it isn't shown. */
  get liabilityText(): string {
    if (this.type !== 'open' || !Globals.Features('betslip.isLiability')) return ''
    // Summed in cents to avoid fractions. Stakes of 12.50 with 5.00 of it free and 3.30 with none
    // free give 1250 - 500 + 330 = 1080, shown as $10. A sum under a dollar shows $0.
    const cents = openBetsStore.openBets.reduce((sum, bet) => sum + toCents(bet.totalStake) - toCents(bet.freeStake), 0)
    return cents ? Globals.translate('mybets.total_liability', '', { amount: `$${Math.floor(cents / 100)}` }) : ''
  }

  onFilterClick = settledBetsStore.setFilter

  openLimitHistory = (): void => {
    betslipStore.toggleBetslipModal(false)
    // The type doubles as the route parameter, so renaming its values changes what the opened
    // screen receives.
    Globals.navigate('ACCOUNT_EXCLUSIONS_HISTORY_VIEW', { openBetslipTab: this.type })
  }
}
