import type { BonusOffer } from '@/core'
import type { Entitlement as EntitlementRecord } from '@/net/replies/bonuses'
import { Entitlement } from './Entitlement'

/** A bonus that the classic slip can attach to a bet: a free bet, an odds boost or an insurance. */
export class FreeBet extends Entitlement {
  readonly accountBonusId: number
  readonly freeBetDescription: string

  constructor({ data, details }: BonusOffer) {
    // The core holds the server's records, and types only the members that it reads.
    super(data as EntitlementRecord)
    this.accountBonusId = data.accountBonusId
    this.freeBetDescription = details.displayName
  }

  /** The rules of its kind. */
  get bonusData() {
    return this.bonus.freebet ?? this.bonus.oddsBoost ?? this.bonus.losingMultipleInsurance
  }
}
