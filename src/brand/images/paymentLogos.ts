/*
 * Turns outline drawings into SVG image sources and maps payment method names to them, in one
 * table for withdrawals and one for deposits. Each drawing is rendered once, when the module
 * loads, and methods with the same drawing share one object, so mutating it through one name would
 * show under the others.
 */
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

/** Dark, for the white tile that shows the method's name under it. No company's logo is copied. */
const logo = (drawing: keyof typeof drawings) =>
  svg(
    24,
    24,
    `<path d="${drawings[drawing]}" fill="none" stroke="#1a1a1a" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"/>`,
  )

const card = logo('card')
const wallet = logo('wallet')
const phone = logo('phone')
const store = logo('store')
const cash = logo('cash')

/**
 * Spread first into both tables below: an entry added here appears in both, while a key repeated
 * after the spread replaces it in that table alone.
 */
const inBothDirections = {
  debit: card,
  credit: card,
  vippreferred: card,
  paypal: wallet,
  skrill: wallet,
  venmo: phone,
  apple_pay: phone,
  google_pay: phone,
}

export const withdrawalLogos = { ...inBothDirections, paypal_push: wallet, push_debit: card, atm_cash: cash }

export const depositLogos = {
  ...inBothDirections,
  paynearme: store,
  'paynearme-cash': store,
  paysafe: card,
  instadebit: cash,
  interac_e_transfer: cash,
}
