/*
 * Keeps the two tab choices of the second overview and derives from the shared promotions which
 * rewards to show.
 */
import { makeAutoObservable } from 'mobx'
import type { Entitlement } from '@/betslip/bonuses/Entitlement'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'

/** The locked rewards go by "historic". */
type BonusTab = 'active' | 'historic'

const inState = (state: string, entitlements: readonly Entitlement[]) =>
  entitlements.filter(({ data }) => data.accountBonusState === state)

export class AccountOverviewPM {
  /** 0: the links; 1: the notifications. */
  currentTab = 0
  bonusTab: BonusTab = 'active'
  readonly promotions = promotionsStore.promotions

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /**
   * Both lists count as empty until the promotions have a value. The locked tab searches the
   * active list too, so an entitlement found there in state OPT_IN appears under locked and not
   * under active.
   */
  get rewards(): Entitlement[] {
    const { activeEntitlements = [], availableEntitlements = [] } = this.promotions.value ?? {}
    return this.bonusTab === 'active'
      ? inState('ACTIVE', activeEntitlements)
      : inState('OPT_IN', [...activeEntitlements, ...availableEntitlements])
  }

  async fetch(): Promise<void> {
    await promotionsStore.getPromotions()
  }

  setCurrentTab(tab: number): void {
    this.currentTab = tab
  }

  setBonusTab(tab: BonusTab): void {
    this.bonusTab = tab
  }
}
