import { auto, classicPost } from '@/net/classicClient'

export const bonusesClassicRequests = {
  getBonusEntitlements: classicPost('state', auto.session),
  saveAccountEntitlement: classicPost('bonusCode', auto.session),
  voidAccountEntitlement: classicPost('bonusCode', auto.session),
}
