import type { SavedPaymentMethod, WithdrawalLimit } from '@/net/replies/payments'
import { isBackedBySavedAccount, offeredForWithdrawal } from './methodFilters'

const saved = (...types: string[]) => types.map((type) => ({ type, gateway: 'PAYSAFE' }) as SavedPaymentMethod)

test.each<[Partial<WithdrawalLimit>, string[], string]>([
  [{ brand: 'card ', paymentMethodCode: 'card' }, [], 'disabled'],
  [{ brand: 'CARD', paymentMethodCode: 'CARD' }, ['CARD'], 'offered'],
  [{ brand: 'PAYNEARME' }, ['CARD'], 'hidden'],
  [{ brand: 'PAYNEARME' }, ['PAYNEARME'], 'offered'],
  [{ brand: 'PAYSAFE' }, [], 'hidden'],
  [{ currencyCode: 'CAD' }, [], 'offered'],
  [{ currencyCode: 'EUR' }, [], 'hidden'],
  [{ gateway: 'BRANDPAY' }, [], 'hidden'],
  [{ isAllowed: false }, [], 'hidden'],
])('the withdrawal limit %j with the saved %j is %s', (fields, types, result) => {
  const limit = {
    id: 1,
    brand: '',
    paymentMethodCode: 'DEBIT',
    gateway: 'PAYSAFE',
    currencyCode: 'USD',
    isAllowed: true,
  }
  const [method] = offeredForWithdrawal([{ ...limit, ...fields }], saved(...types))
  expect(method ? (method.disabled ? 'disabled' : 'offered') : 'hidden').toBe(result)
})

test('a method that the brand filters needs a saved account of its own or of its mapped type', () => {
  const codes = ['DEBIT', 'SKRILL', 'CREDIT', 'SIGHTLINE']
  const accounts = saved('PUSH_DEBIT', 'SKRILL')
  expect(codes.filter((code) => isBackedBySavedAccount(code, accounts))).toEqual(['DEBIT', 'SKRILL', 'SIGHTLINE'])
})
