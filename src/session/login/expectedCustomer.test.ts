/*
 * Checks that a customer is expected only while a stored token waits for its restore.
 */
import { ExpectedCustomer } from './expectedCustomer'

const holding = (token: string) =>
  new ExpectedCustomer({ read: async () => (token ? { token, accountId: '1', firstToken: token } : undefined) })

beforeEach(() => jest.useFakeTimers())

test.each([
  ['token', true],
  ['', false],
])('a device that holds "%s" expects its customer: %s', async (token, isExpected) => {
  const customer = holding(token)
  await customer.look()
  expect(customer.isExpected).toBe(isExpected)
  await customer.waitFor(Promise.resolve())
  expect(customer.isExpected).toBe(false)
})

test('the wait ends at the timeout, or when the reply arrives', async () => {
  const customer = holding('token')
  await customer.look()
  // Not awaited, as this promise stays pending; the timeout has to end the wait.
  void customer.waitFor(new Promise(() => {}))
  await jest.advanceTimersByTimeAsync(4000)
  expect(customer.isExpected).toBe(false)
  // The token is still there, but a settled wait keeps `look` from raising the flag again.
  await customer.look()
  expect(customer.isExpected).toBe(false)
})
