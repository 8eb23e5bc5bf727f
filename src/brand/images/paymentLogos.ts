import { svg } from './svg'

// Outlines on a 24-point grid.
const drawings = {
  card: 'M3 8a3 3 0 0 1 3-3h12a3 3 0 0 1 3 3v8a3 3 0 0 1-3 3H6a3 3 0 0 1-3-3zM3 10h18M7 15h3',
  wallet:
    'M17 8V5a1 1 0 0 0-1-1H6a2 2 0 0 0 0 4h12a1 1 0 0 1 1 1v3m0 4v3a1 1 0 0 1-1 1H6a2 2 0 0 1-2-2V6m16 6v4h-4a2 2 0 0 1 0-4z',
  phone: 'M6 5a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2zM11 18h2',
  store:
    'M3 21h18M3 7v1a3 3 0 0 0 6 0V7m0 1a3 3 0 0 0 6 0V7m0 1a3 3 0 0 0 6 0V7H3l2-4h14l2 4M5 21V10.9M19 21V10.9M9 21v-4a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2v4',
  cash: 'M3 8a2 2 0 0 1 2-2h14a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2zM9 12a3 3 0 1 0 6 0a3 3 0 1 0-6 0M6 12h.01M18 12h.01',
}

/** A payment method's icon above its name, dark on the white tile. No company's logo is copied. */
const method = (drawing: keyof typeof drawings, name: string) =>
  svg(
    96,
    64,
    `<path transform="translate(34 6) scale(1.16)" d="${drawings[drawing]}" fill="none" stroke="#1a1a1a" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"/>` +
      `<text x="48" y="54" text-anchor="middle" font-family="Inter, system-ui, sans-serif" font-size="12" font-weight="600" fill="#1a1a1a">${name}</text>`,
  )

const debit = method('card', 'Debit card')
const credit = method('card', 'Credit card')
const paypal = method('wallet', 'PayPal')
const venmo = method('phone', 'Venmo')
const skrill = method('wallet', 'Skrill')
const vippreferred = method('card', 'VIP Preferred')
const apple_pay = method('phone', 'Apple Pay')
const google_pay = method('phone', 'Google Pay')
const paynearme = method('store', 'Cash in store')

export const withdrawalLogos = {
  debit,
  credit,
  venmo,
  paypal,
  paypal_push: paypal,
  push_debit: debit,
  atm_cash: method('cash', 'Cash at ATM'),
  skrill,
  vippreferred,
  apple_pay,
  google_pay,
}

export const depositLogos = {
  paynearme,
  'paynearme-cash': paynearme,
  apple_pay,
  google_pay,
  venmo,
  paypal,
  debit,
  instadebit: method('cash', 'Instadebit'),
  ilixium: method('card', 'Ilixium'),
  interac_e_transfer: method('cash', 'Interac'),
  paysafe: method('card', 'Paysafe'),
  credit,
  skrill,
  vippreferred,
}
