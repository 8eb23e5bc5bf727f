import { core } from '@/core'
import { onLogoff, onWithdrawalCompletion } from './accountStreaming'
import { start } from './start'
import { WebSocketEventEmitter } from './WebSocketEventEmitter'

const bus = WebSocketEventEmitter.getInstance()
const told: [name: string, payload?: unknown][] = []

beforeAll(start)

beforeAll(() => {
  const emit = bus.emit.bind(bus)
  jest.spyOn(bus, 'emit').mockImplementation((name, payload) => {
    told.push([name, payload])
    emit(name, payload)
  })
  onWithdrawalCompletion.fill((update) => void told.push(['withdrawal', update]))
  onLogoff.add(() => void told.push(['logoff']))
})

const offers = [{ betId: 5, status: 'OK', cashoutValue: 3 }]
const logoff = { LogoffAccountEvent: { reason: 'closed' } }
const both = { OpenbetsCount: { total: 2 }, AccountBalanceUpdate: { amount: 5 } }
const deposit = { DepositCompletionUpdate: { description: 'SUCCESS', depositId: '7', errorCode: '' } }
const registration = { PaymentRegistrationUpdate: { id: 1 } }

test.each<[message: Record<string, unknown>, ...told: [string, unknown?][]]>([
  [both, ['streaming:openBets', both]],
  [{ ...both, OpenbetsCount: 0 }, ['streaming:accountBalanceUpdate', { amount: 5 }]],
  [{ W2GEvent: { type: 'TYPE1' } }, ['streaming:W2GEvent', { type: 'TYPE1' }]],
  [
    { AccountRegistrationStatusUpdate: { status: 'COMPLETED' } },
    ['streaming:AccountRegistrationStatusUpdate', { status: 'COMPLETED' }],
  ],
  [{ BetUpdate: { betId: 1 } }, ['streaming:betUpdate', { betId: 1 }]],
  [registration, ['streaming:paymentRegistrationUpdate', registration]],
  [deposit, ['streaming:depositCompletionUpdate', deposit]],
  [{ CalculateCashoutResponse: { cashoutResult: offers } }, ['streaming:calculateCashout', offers]],
  // Only the first key counts, even when its payload is empty.
  [{ CalculateCashoutResponse: { cashoutResult: [] }, ...logoff }],
  [{ WithdrawalCompletionUpdate: { status: 'X' } }, ['withdrawal', { status: 'X' }]],
  [{ Response: { JackpotsFeed: { jackpots: [] } } }, ['streaming:CasinoJackpotSubscriptionRequest', { jackpots: [] }]],
  [{ CalculateCashoutResponse: { cashoutResult: [null, ...offers] } }, ['streaming:calculateCashout', offers]],
  [{ Response: { status: 'OK' }, ...logoff }, ['logoff']],
])('routes %j', (message, ...expected) => {
  told.length = 0
  core.accountWS.onMessage?.(message)
  expect(told).toEqual(expected)
})

test('an unknown push is logged in development, without its payload', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  told.length = 0
  core.accountWS.onMessage?.({ Response: null, CardUpdate: { number: '4111' } })
  expect(told).toEqual([])
  expect(warn.mock.calls).toEqual([[expect.any(String), ['Response', 'CardUpdate']]])
})
