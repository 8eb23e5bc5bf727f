import { Entitlement } from '@/betslip/bonuses/Entitlement'
import { serverNow } from '@/core/serverTime'
import type { Money } from '@/core/wire/readers'
import { type BonusRecord } from '@/core/wire/wireBonuses'

/** An entitlement, or a bare bonus such as a win on the reward wheel. */
export type BonusInput = Entitlement | (BonusRecord & { description?: { conditionsUrl?: string } })

export const toEntitlement = (input: BonusInput): Entitlement =>
  input instanceof Entitlement
    ? input
    : new Entitlement({ accountBonusId: 0, accountBonusState: 'ACTIVE', entitlementType: 'ACTIVE', bonus: input })

export const conditionsUrlOf = (input: BonusInput): string | undefined =>
  input.description?.conditionsUrl ?? toEntitlement(input).description?.conditionsUrl

export const isHistoric = ({ data }: Entitlement): boolean => data.entitlementType === 'HISTORIC'

export const amountIn = (currency: string, amounts: readonly Money[] = []): number | undefined =>
  amounts.find((money) => money.currency === currency)?.amount

const hour = 3_600_000
const day = 24 * hour

/** The time left; undefined for a bonus without an expiry date. */
export function expiryOf({ bonusValidityDate }: Entitlement) {
  const left = Math.max(0, bonusValidityDate.getTime() - serverNow())
  if (Number.isNaN(left)) return undefined
  return {
    hasPassed: left === 0,
    /** Rounded up, for the card. */
    days: Math.ceil(left / day),
    /** Whole days and the whole hours beyond them, for the details. */
    day: Math.floor(left / day),
    hours: Math.floor((left % day) / hour),
  }
}
