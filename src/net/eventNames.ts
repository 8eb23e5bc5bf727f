/** The bus event names of account stream pushes. */
export const accountStreamingEvents = {
  ACCOUNT_BALANCE_UPDATE: 'streaming:accountBalanceUpdate',
  BET_UPDATE: 'streaming:betUpdate',
  PAYMENT_REGISTRATION_UPDATE: 'streaming:paymentRegistrationUpdate',
  DEPOSIT_COMPLETION_UPDATE: 'streaming:depositCompletionUpdate',
  WITHDRAWAL_COMPLETION_UPDATE: 'streaming:withdrawalCompletionUpdate',
  CALCULATE_CASHOUT: 'streaming:calculateCashout',
  OPEN_BETS: 'streaming:openBets',
  REGISTRATION_STATUS_UPDATE: 'streaming:AccountRegistrationStatusUpdate',
  W2G_TAX_EVENT: 'streaming:W2GEvent',
  JACKPOT_WS: 'streaming:CasinoJackpotSubscriptionRequest',
} as const

/** Emitted by code that has logged the sports stream in anew, as a brand's own start may: all subscriptions are sent again. */
export const SocketMessages = { LOGIN: 'socket:publicLoginSuccess' } as const

/** Emitted with the ids of the bets whose offers are followed, for trackers: nothing in the app listens. */
export const SocketSubscriptions = { CASHOUT_REQUEST: 'CashoutSubscriptionRequest' } as const
