export const CurrencyCode = { Usd: 'USD', Cad: 'CAD' } as const

export const Gateway = {
  Brand: 'BRAND',
  Brandpay: 'BRANDPAY',
  Paysafe: 'PAYSAFE',
  PayNearMe: 'PAYNEARME',
  PayPer: 'PAYPER',
  Ilixium: 'ILIXIUM',
  Paramount: 'PARAMOUNT',
  Braintree: 'BRAINTREE',
} as const

export const PaymentType = { Paypal: 'PAYPAL', Vippreferred: 'VIPPREFERRED', PayNearMe: 'PAYNEARME' } as const

/** These need an enrolment page before their first withdrawal. */
export const methodsWithEnrollment: readonly string[] = ['SIGHTLINE', PaymentType.Vippreferred]

/** In place of a URL: no page follows. */
export const NO_FORWARD = 'NO_FORWARD'

/** Cash at a store's till, for which the customer need not name an amount. */
export const CASH_IN_STORE = 'PAYNEARME-CASH'
