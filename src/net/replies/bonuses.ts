import { listOf, recordOf, type Read } from '@/core/wire/readers'
import { readEntitlement } from '@/core/wire/wireBonuses'
import type { ReplyReaders } from './common'

const readEntitlementLists = recordOf({
  availableEntitlements: listOf(readEntitlement),
  activeEntitlements: listOf(readEntitlement),
  historicEntitlements: listOf(readEntitlement),
})

export type Entitlements = Read<typeof readEntitlementLists>

const readEntitlements = recordOf({ TotalResult: readEntitlementLists })

export const bonusesClassicReplies = {
  getBonusEntitlements: readEntitlements,
  saveAccountEntitlement: readEntitlements,
  voidAccountEntitlement: readEntitlements,
} satisfies ReplyReaders
