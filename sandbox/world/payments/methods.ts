/** How the customer completes a payment. */
export type Checkout = 'paysafe' | 'paynearme' | 'dropIn' | 'hosted' | 'form' | 'ilixium' | 'tappp'

export interface DepositMethod {
  code: string
  gateway: string
  name: string
  checkout: Checkout
  /** The page asks for a card number. */
  isCard?: true
  /** The money arrives some time after the customer has paid. */
  isSlow?: true
  /** The types under which a successful deposit saves the method. */
  savedAs?: readonly string[]
}

const paysafe = { gateway: 'PAYSAFE', checkout: 'paysafe' } as const

/** A card method comes first: the screen without a method picker takes the first row. */
export const depositMethods: readonly DepositMethod[] = [
  { ...paysafe, code: 'PAYSAFE', name: 'Card', isCard: true, savedAs: ['CARD'] },
  { ...paysafe, code: 'DEBIT', name: 'Debit card', isCard: true, savedAs: ['PUSH_DEBIT'] },
  { ...paysafe, code: 'CREDIT', name: 'Credit card', isCard: true, savedAs: ['CREDIT'] },
  { ...paysafe, code: 'VIPPREFERRED', name: 'VIP Preferred', savedAs: ['VIPPREFERRED'] },
  { ...paysafe, code: 'APPLE_PAY', name: 'Apple Pay' },
  { ...paysafe, code: 'GOOGLE_PAY', name: 'Google Pay' },
  { code: 'CASH', gateway: 'PAYNEARME', name: 'Cash in store', checkout: 'paynearme', savedAs: ['PAYNEARME'] },
  { code: 'PAYPAL', gateway: 'BRAINTREE', name: 'PayPal', checkout: 'dropIn', savedAs: ['PAYPAL', 'PAYPAL_PUSH'] },
  { code: 'VENMO', gateway: 'BRAINTREE', name: 'Venmo', checkout: 'hosted', savedAs: ['VENMO', 'VENMO_PUSH'] },
  { code: 'SKRILL', gateway: 'PAYPER', name: 'Skrill', checkout: 'hosted', savedAs: ['SKRILL'] },
  { code: 'INSTADEBIT', gateway: 'PARAMOUNT', name: 'Instadebit', checkout: 'form' },
  { code: 'ILIXIUM', gateway: 'ILIXIUM', name: 'Card', checkout: 'ilixium', isCard: true },
  { code: 'INTERAC_E_TRANSFER', gateway: 'INTERAC', name: 'Interac e-Transfer', checkout: 'hosted', isSlow: true },
  { code: 'TAPPP', gateway: 'TAPPP', name: 'Tappp card', checkout: 'tappp' },
]

export interface WithdrawalMethod {
  code: string
  gateway: string
  name: string
  /** "direct" and "review" need no page; only "review" tells the client that an approval follows. */
  checkout: 'direct' | 'review' | 'hosted' | 'paysafe' | 'paynearme'
  /** The types of the saved methods that it pays to. */
  paysTo: readonly string[]
  isCard?: true
  needsEnrollment?: true
  /** In whole dollars. */
  maxLimit?: number
}

const direct = { gateway: 'PAYSAFE', checkout: 'direct' } as const

export const withdrawalMethods: readonly WithdrawalMethod[] = [
  { ...direct, code: 'DEBIT', name: 'Debit card', paysTo: ['PUSH_DEBIT', 'CARD'], isCard: true },
  { ...direct, code: 'CREDIT', name: 'Credit card', paysTo: ['CREDIT'], isCard: true },
  { ...direct, code: 'VENMO', name: 'Venmo', paysTo: ['VENMO', 'VENMO_PUSH'] },
  { ...direct, code: 'ATM_CASH', name: 'Cash at ATM', checkout: 'review', paysTo: ['ATM_CASH'], maxLimit: 500 },
  { code: 'PAYPAL', gateway: 'BRAINTREE', name: 'PayPal', checkout: 'hosted', paysTo: ['PAYPAL', 'PAYPAL_PUSH'] },
  { code: 'SKRILL', gateway: 'PAYPER', name: 'Skrill', checkout: 'hosted', paysTo: ['SKRILL'] },
  { ...paysafe, code: 'VIPPREFERRED', name: 'VIP Preferred', paysTo: ['VIPPREFERRED'], needsEnrollment: true },
  { code: 'PAYNEARME', gateway: 'PAYNEARME', name: 'Cash in store', checkout: 'paynearme', paysTo: ['PAYNEARME'] },
]

/** In whole dollars, for deposits and withdrawals alike. */
export const minLimit = 10
export const maxLimit = 10_000

/** Its bank asks the customer before it lets the gateway charge it. */
const checkedCard = '4000000000003220'
export const isChecked = (card: string) => card === checkedCard

/** Why the gateway declines a test card; empty for those that it accepts. It knows no other numbers. */
const testCards = new Map([
  ['4111111111111111', ''],
  [checkedCard, ''],
  ['4000000000000002', 'Your card was declined.'],
  ['4000000000009995', 'Your card has insufficient funds.'],
])

export const declineOf = (card: string) => testCards.get(card) ?? 'This card number is not valid.'

/** All that is ever kept of a card number. */
export const maskCard = (card: string) => `${card.slice(0, 6)}******${card.slice(-4)}`
