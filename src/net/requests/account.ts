import { path } from '@/core/url'
import { auto, classicClient, classicGet, classicPost } from '@/net/classicClient'
import { accountClassicReplies, accountReplies } from '@/net/replies/account'
import { get, jsonType, post, put, serviceClient, sessionHeader, type Body, type Id } from '@/net/serviceClient'

/** Rows from a legacy platform have a path per kind. */
function pastPath(kind: string): string {
  if (kind === 'bonus' || kind === 'payment') return path`/migrated/transactions/${kind}`
  return kind === 'game-rounds' ? '/migrated/game-rounds' : path`/migrated/customer/${kind.toLowerCase()}`
}

export const accountApi = serviceClient(accountReplies, {
  toggleStrongAuthentication: (enable = true) => put('baseApi', path`/accounts/strong-authentication?enable=${enable}`),
  enableTwoFa: (enabled = true) => post('baseApi', path`/2fa/enable2FA?twoStepsVerificationEnabled=${enabled}`),
  closePunterAccount: (reason: string) => put('baseApi', path`/accounts/closePunterAccount?reason=${reason}`),
  markMessagesAsRead: (messageId: Id) =>
    put('baseApi', path`/chat/message/${messageId}/read`, { headers: { ...jsonType, ...sessionHeader() } }),
  getTransactionHistory: (filter: Body, firstResult: Id = '0', maxResults: Id = '9999') =>
    post('baseApi', path`/bets/transactions/history?firstResult=${firstResult}&maxResults=${maxResults}`, {
      json: filter,
    }),
  getMigratedTransactions: (kind = 'transactions', from: string, to: string) =>
    get('baseApi', path`/bets/migrated-data/${kind.toLowerCase()}?from=${from}&to=${to}`),
  getHistoricalTransactions: (kind = 'transactions', from: string, to: string, offset = 0) =>
    get('baseApi', pastPath(kind), { query: { from, to, offset } }),
  getSessionHistory: (from?: string, to?: string) => get('baseApi', '/sessions/details', { query: { from, to } }),
  betHistoryExport: (startDate: string, endDate: string) =>
    get('baseApi', path`/bets/win-loss-statement?startDate=${startDate}&endDate=${endDate}`),
})

export const accountClassicApi = classicClient(accountClassicReplies, {
  updateConditions: classicPost('conditionsJson', auto.session),
  chatLoad: classicGet('accountId', auto.session, auto.geo),
  getTransactionHistory: classicPost(
    'accountId',
    'from',
    'to',
    'excludedTransactionTypes',
    { firstResult: '0' },
    { maxResults: '9999' },
    auto.session,
  ),
})
