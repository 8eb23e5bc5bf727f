import { PaymentWatch, type PaymentState } from './PaymentWatch'

// Exclusive, as a browser's locks are even within one tab.
jest.mock('@/platform/tabLock', () => {
  const held = new Set<string>()
  return {
    acquireTabLock: async (name: string) =>
      held.has(name) ? undefined : (held.add(name), async () => void held.delete(name)),
  }
})

test('a payment that completes while its screen is asking for it is announced', async () => {
  const announce = jest.fn()
  const listed = (state: PaymentState) => [{ ref: '1', method: 'INTERAC', amount: 30, state }]
  const read = jest.fn().mockResolvedValueOnce([]).mockResolvedValueOnce(listed('pending'))
  read.mockResolvedValue(listed('completed'))
  const watch = new PaymentWatch({ name: 'deposits', read, finalStates: ['completed'], onFinding() {}, announce })
  const payment = watch.payment({ amount: 30, gateway: 'INTERAC' })
  await payment.begin()

  // The push of the completion starts a catch-up before the screen has its answer.
  const [finding] = await Promise.all([payment.lookUp(), watch.catchUp()])

  expect(finding.state).toBe('pending')
  expect(announce.mock.calls).toEqual([[expect.objectContaining({ state: 'completed', amount: 30 }), true]])
})

test('a search that hangs does not hold up a new payment', async () => {
  jest.useFakeTimers()
  const read = () => new Promise<never>(() => {})
  const watch = new PaymentWatch({ name: 'deposits', read, finalStates: [], onFinding() {}, announce() {} })
  const begun = jest.fn()
  void watch.payment({ amount: 30, gateway: 'INTERAC' }).begin().then(begun)
  await jest.advanceTimersByTimeAsync(5000)
  expect(begun).toHaveBeenCalled()
  jest.useRealTimers()
})

test.each([
  ['on another device, and the server names the request', true],
  ['in another tab, which has taken note of it', false],
])('a payment that is closed is not taken for an equal one that was paid %s', async (_, isNamed) => {
  const listed: { ref: string; requestId?: string; method: string; amount: number; state: PaymentState }[] = []
  const openTab = () =>
    new PaymentWatch({
      name: 'deposits',
      read: async () => [...listed],
      finalStates: ['completed'],
      onFinding() {},
      announce() {},
    })
  const details = { amount: 20, gateway: 'PAYSAFE' }
  const closed = openTab().payment(details)
  const paid = openTab().payment(details)
  await closed.begin()
  const requestId = await paid.begin()
  listed.push({ ref: '1', method: 'DEBIT', amount: 20, state: 'completed', ...(isNamed && { requestId }) })

  if (!isNamed) await paid.lookUp()
  expect((await closed.lookUp()).state).toBe('none')
  if (isNamed) expect(await paid.lookUp()).toMatchObject({ state: 'completed', ref: '1' })
})
