/** The bus event names of account stream pushes. */
export const accountStreamingEvents = {
  ACCOUNT_BALANCE_UPDATE: 'streaming:accountBalanceUpdate',
  BET_UPDATE: 'streaming:betUpdate',
  PAYMENT_REGISTRATION_UPDATE: 'streaming:paymentRegistrationUpdate',
  DEPOSIT_COMPLETION_UPDATE: 'streaming:depositCompletionUpdate',
  CALCULATE_CASHOUT: 'streaming:calculateCashout',
  OPEN_BETS: 'streaming:openBets',
  REGISTRATION_STATUS_UPDATE: 'streaming:AccountRegistrationStatusUpdate',
  W2G_TAX_EVENT: 'streaming:W2GEvent',
  JACKPOT_WS: 'streaming:CasinoJackpotSubscriptionRequest',
} as const

export const SocketMessages = {
  OPEN: 'socket:open',
  CLOSED: 'socket:closed',
  ERROR: 'socket:error',
  LOGIN: 'socket:publicLoginSuccess',
} as const

export const StreamingMessages = {
  ACCOUNT_BALANCE_UPDATE: accountStreamingEvents.ACCOUNT_BALANCE_UPDATE,
  CALCULATE_CASHOUT: accountStreamingEvents.CALCULATE_CASHOUT,
  OPEN_BETS: accountStreamingEvents.OPEN_BETS,
  BET_UPDATE: accountStreamingEvents.BET_UPDATE,
  PAYMENT_REGISTRATION_UPDATE: accountStreamingEvents.PAYMENT_REGISTRATION_UPDATE,
  DEPOSIT_COMPLETION_UPDATE: accountStreamingEvents.DEPOSIT_COMPLETION_UPDATE,
} as const

export const SocketSubscriptions = { CASHOUT_REQUEST: 'CashoutSubscriptionRequest' } as const

export const BaseMessages = {
  APP_REOPENED: 'APP_REOPENED',
  BEFORE_NAVIGATE: 'beforeNavigate',
  MARKET_FILTER_CHANGE: 'MARKET_FILTER_CHANGE',
  INLINE_REJECTION: 'inlineRejectionMessage',
} as const
