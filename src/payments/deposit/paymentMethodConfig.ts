/**
 * Turns a payment option into the names that its deposit request carries.
 */
export interface PaymentMethodConfig {
  name: string
  id: string
  /** Goes into the path of the deposit request. */
  type: string
  /** Goes into its query. */
  gateway: string
}

const fixed = new Map([
  ['ecoPayz', { type: 'ECOW', gateway: 'APCOPAY' }],
  ['safecharge', { type: 'SAFECHARGE', gateway: 'APCOPAY' }],
  ['paysafe', { type: 'PAYSAFE', gateway: 'PAYSAFE' }],
  ['paynearme', { type: 'PAYNEARME', gateway: 'PAYNEARME' }],
  ['PAYNEARME-CASH', { type: 'CASH', gateway: 'PAYNEARME' }],
])

/**
 * The table is matched by exact case and overrides `gateway`. Otherwise 'Visa' with no gateway
 * gives type and gateway 'VISA', and id 'visa'.
 */
export const paymentMethodConfig = (option: string, gateway = ''): PaymentMethodConfig => ({
  name: option,
  id: option.toLowerCase(),
  ...(fixed.get(option) ?? { type: option.toUpperCase(), gateway: (gateway || option).toUpperCase() }),
})
