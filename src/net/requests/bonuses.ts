import { auto, classicClient, classicPost } from '@/net/classicClient'
import { bonusesClassicReplies } from '@/net/replies/bonuses'

export const bonusesClassicApi = classicClient(bonusesClassicReplies, {
  getBonusEntitlements: classicPost('state', auto.session),
  saveAccountEntitlement: classicPost('bonusCode', auto.session),
  voidAccountEntitlement: classicPost('bonusCode', auto.session),
})
