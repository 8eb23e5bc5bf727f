import { either, listOf, optional, read, recordOf, type Read } from '@/core/wire/readers'
import { readDepositBonus, readEntitlement } from '@/core/wire/wireBonuses'
import type { ReplyReaders } from './common'

const readEntitlementLists = recordOf({
  availableEntitlements: listOf(readEntitlement),
  activeEntitlements: listOf(readEntitlement),
  historicEntitlements: listOf(readEntitlement),
})

export type Entitlements = Read<typeof readEntitlementLists>

const readEntitlements = recordOf({ TotalResult: readEntitlementLists })

const readBonusTerms = recordOf({
  promotionId: optional(either(read.id, read.text)),
  depositBonus: readDepositBonus,
})

export type BonusTerms = Read<typeof readBonusTerms>

export const bonusesClassicReplies = {
  getBonusDetails: recordOf({ Bonus: readBonusTerms }),
  getBonusEntitlements: readEntitlements,
  saveAccountEntitlement: readEntitlements,
  voidAccountEntitlement: readEntitlements,
} satisfies ReplyReaders
