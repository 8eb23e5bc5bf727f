import { listOf, recordOf, type Checked } from '@/core/wire/checks'
import { isEntitlement } from '@/core/wire/wireBonuses'
import type { ReplyChecks } from './common'

const isEntitlementLists = recordOf({
  availableEntitlements: listOf(isEntitlement),
  activeEntitlements: listOf(isEntitlement),
  historicEntitlements: listOf(isEntitlement),
})

export type Entitlements = Checked<typeof isEntitlementLists>

const isEntitlements = recordOf({ TotalResult: isEntitlementLists })

export const bonusesClassicReplies = {
  getBonusEntitlements: isEntitlements,
  saveAccountEntitlement: isEntitlements,
  voidAccountEntitlement: isEntitlements,
} satisfies ReplyChecks
