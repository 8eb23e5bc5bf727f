import { auto, classicClient, classicPost } from '@/net/classicClient'
import { bonusesClassicReplies } from '@/net/replies/bonuses'

export const bonusesClassicApi = classicClient(bonusesClassicReplies, {
  getBonusDetails: classicPost('bonusCode', auto.session),
  getBonusEntitlements: classicPost('state', 'sessionToken'),
  saveAccountEntitlement: classicPost('bonusCode', auto.session),
  voidAccountEntitlement: classicPost('bonusCode', auto.session),
})
