import { Globals } from '@/base/Globals'
import type { BonusOffer } from '@/core'
import { type Entitlement as EntitlementRecord } from '@/core/wire/wireBonuses'
import { Entitlement } from './Entitlement'

/** A free bet goes by its amount and its own name, unless the brand wants "$10.00 Free Bet" for all. */
const describe = ({ data, details }: BonusOffer) =>
  data.bonus.freebet && !Globals.Features('account.bonuses.shortNames') ? details.name : details.displayName

/** A bonus that the classic slip can attach to a bet: a free bet, an odds boost or an insurance. */
export class FreeBet extends Entitlement {
  readonly accountBonusId: number
  readonly freeBetDescription: string

  constructor({ data, details }: BonusOffer) {
    // The core holds the server's records, and types only the members that it reads.
    super(data as EntitlementRecord)
    this.accountBonusId = data.accountBonusId
    this.freeBetDescription = describe({ data, details })
  }

  /** The rules of its kind. */
  get bonusData() {
    return this.bonus.freebet ?? this.bonus.oddsBoost ?? this.bonus.losingMultipleInsurance
  }
}
