import { auto, classicClient, classicPost } from '@/net/classicClient'
import { bonusesClassicReplies } from '@/net/replies/bonuses'
import { withoutNulls } from '@/net/withoutNulls'

const client = classicClient(bonusesClassicReplies, {
  getBonusEntitlements: classicPost('state', auto.session),
  saveAccountEntitlement: classicPost('bonusCode', auto.session),
  voidAccountEntitlement: classicPost('bonusCode', auto.session),
})

export const bonusesClassicApi: typeof client = {
  getBonusEntitlements: (state) => client.getBonusEntitlements(state).then(withoutNulls),
  saveAccountEntitlement: (code) => client.saveAccountEntitlement(code).then(withoutNulls),
  voidAccountEntitlement: (code) => client.voidAccountEntitlement(code).then(withoutNulls),
}
