import type { ComponentType } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

interface Customer {
  accountId: string
  sessionToken: string
}

/**
 * The BetSwap marketplace's own views. A build that links the vendor's module sets them here. Without it, nothing offers
 * to sell a bet.
 */
export const marketplace: {
  /** The offer to sell one bet. */
  BSKButton?: ComponentType<{ config: Customer & { betId: number; disabled: boolean }; style: StyleProp<ViewStyle> }>
  /** The bets that others offer. */
  BSKAds?: ComponentType<{ config: Customer; style: StyleProp<ViewStyle>; onClose: () => void }>
} = {}
