import type { SubscriptionLevel } from '@/core'

/** How much of an event a page subscribes to. */
export const SUBSCRIPTION_TYPES = {
  full: 'full',
  keyMarket: 'keyMarket',
  market: 'market',
} as const satisfies { [Level in SubscriptionLevel]: Level }
