import { Hook, slot, startLateFeatures } from '@/base/hook'
import { entriesOf, optional, recordOf } from '@/core/wire/readers'
import { devWarn } from '@/platform/devWarn'
import { accountStreamingEvents as events } from './eventNames'
import {
  readCashoutOffer,
  readDepositCompletion,
  readWithdrawalCompletion,
  type WithdrawalCompletion,
} from './replies/pushes'
import { WebSocketEventEmitter, type EventPayloads, type JackpotsFeed } from './WebSocketEventEmitter'

/** One push. Only its first key, in routing order, counts. */
interface AccountStreamMessage {
  OpenbetsCount?: { total?: number }
  AccountBalanceUpdate?: EventPayloads['streaming:accountBalanceUpdate']
  W2GEvent?: EventPayloads['streaming:W2GEvent']
  AccountRegistrationStatusUpdate?: EventPayloads['streaming:AccountRegistrationStatusUpdate']
  BetUpdate?: EventPayloads['streaming:betUpdate']
  PaymentRegistrationUpdate?: { id?: number; type?: string }
  DepositCompletionUpdate?: unknown
  CalculateCashoutResponse?: { cashoutResult?: EventPayloads['streaming:calculateCashout'] }
  WithdrawalCompletionUpdate?: unknown
  Response?: { JackpotsFeed?: JackpotsFeed }
  LogoffAccountEvent?: unknown
}

/** Implemented by the payments feature. A push that comes first waits for it, however long that takes. */
export const onWithdrawalCompletion = slot((update: WithdrawalCompletion): void => {
  void startLateFeatures()?.then(() => onWithdrawalCompletion(update))
})
/** The server ended the session, which is a plain logout. The event may name a `reason`. */
export const onLogoff = new Hook<[event: unknown]>('logoff')

const bus = WebSocketEventEmitter.getInstance()

const readCount = recordOf({ total: optional.number })

/** Routes a push to its handler. */
export function onMessage(message: AccountStreamMessage): void {
  if (message.OpenbetsCount) bus.emit(events.OPEN_BETS, { ...message, OpenbetsCount: readCount(message.OpenbetsCount) })
  else if (message.AccountBalanceUpdate) bus.emit(events.ACCOUNT_BALANCE_UPDATE, message.AccountBalanceUpdate)
  else if (message.W2GEvent) bus.emit(events.W2G_TAX_EVENT, message.W2GEvent)
  else if (message.AccountRegistrationStatusUpdate)
    bus.emit(events.REGISTRATION_STATUS_UPDATE, message.AccountRegistrationStatusUpdate)
  else if (message.BetUpdate) bus.emit(events.BET_UPDATE, message.BetUpdate)
  else if (message.PaymentRegistrationUpdate) bus.emit(events.PAYMENT_REGISTRATION_UPDATE, message)
  else if (message.DepositCompletionUpdate) {
    const update = readDepositCompletion(message.DepositCompletionUpdate)
    bus.emit(events.DEPOSIT_COMPLETION_UPDATE, { DepositCompletionUpdate: update })
  } else if (message.CalculateCashoutResponse) {
    const offers = entriesOf(message.CalculateCashoutResponse.cashoutResult, readCashoutOffer)
    if (offers.length) bus.emit(events.CALCULATE_CASHOUT, offers)
  } else if (message.WithdrawalCompletionUpdate) {
    const update = readWithdrawalCompletion(message.WithdrawalCompletionUpdate)
    if (update) onWithdrawalCompletion(update)
  } else if (message.Response?.JackpotsFeed) bus.emit(events.JACKPOT_WS, message.Response.JackpotsFeed)
  else if (message.LogoffAccountEvent) void onLogoff.run(message.LogoffAccountEvent)
  else devWarn('The account stream sent an unknown push', Object.keys(message))
}
