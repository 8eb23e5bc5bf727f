import type { ImageSourcePropType } from 'react-native'
import { skinRegistry } from '@/config/skinRegistry'

/** A payment method's deposit logo; withdrawals check their own logos first. */
export function getPaymentImages(label: string): ImageSourcePropType | undefined {
  const logos = skinRegistry.skinStyles.depositLogos
  const method = label.toLowerCase()
  return Object.hasOwn(logos, method) ? logos[method] : undefined
}
