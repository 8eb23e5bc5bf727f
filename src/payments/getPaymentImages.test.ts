import { getPaymentImages } from './getPaymentImages'

test('a payment method without a logo, whatever its name, has none', () => {
  expect(getPaymentImages('CONSTRUCTOR')).toBeUndefined()
})
