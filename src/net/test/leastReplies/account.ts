import { accountApi, accountClassicApi } from '@/net/requests/account'
import { confirmed, type LeastReplies } from './LeastReplies'

const row = { id: 'T1', amount: 5 }

export const accountReplies: readonly LeastReplies[] = [
  {
    request: 'getTransactionHistory',
    ask: () => accountApi.getTransactionHistory({}),
    replies: [
      { form: 'no rows', reply: {}, reads: { properties: [] } },
      { form: 'a row without a balance', reply: { properties: [row] }, reads: { properties: [row] } },
      {
        form: 'amounts and times as texts, and a bad row',
        reply: { properties: [null, { ...row, amount: '5', balance: '7.5', date: '2026-12-26T16:00:00.000Z' }] },
        reads: { properties: [{ amount: 5, balance: 7.5, date: 1798300800000 }] },
      },
    ],
  },
  {
    request: 'getTransactionHistory of the classic API',
    ask: () => accountClassicApi.getTransactionHistory(null, '', '', ''),
    replies: [
      { form: 'nothing', reply: {}, reads: { Result: { transactions: [] } } },
      { form: 'a row', reply: { Result: { transactions: [row] } }, reads: { Result: { transactions: [row] } } },
    ],
  },
  {
    request: 'getMigratedTransactions',
    ask: () => accountApi.getMigratedTransactions('transactions', '', ''),
    replies: [
      { form: 'nothing', reply: {}, reads: { properties: [] } },
      { form: 'a row without an id', reply: { properties: [{ a: 1 }] }, reads: { properties: [{ a: 1 }] } },
    ],
  },
  {
    request: 'getHistoricalTransactions',
    ask: () => accountApi.getHistoricalTransactions('bonus', '', '', 0),
    replies: [
      { form: 'nothing', reply: {}, reads: { properties: [] } },
      { form: 'a count as a text', reply: { count: '5' }, reads: { count: 5 } },
    ],
  },
  {
    request: 'getSessionHistory',
    ask: () => accountApi.getSessionHistory('', ''),
    replies: [
      { form: 'nothing', reply: {}, reads: { sessions: [] } },
      {
        form: 'times as texts, and amounts missing',
        reply: { sessions: [{ sessionId: 'A', startTime: '2026-12-26T16:00:00Z' }] },
        reads: { sessions: [{ sessionId: 'A', startTime: 1798300800000 }] },
      },
    ],
  },
  {
    request: 'betHistoryExport',
    ask: () => accountApi.betHistoryExport('', ''),
    replies: [
      {
        form: 'no bets',
        reply: { startingPeriodBalance: '5', startDate: '2026-01-01' },
        reads: { startingPeriodBalance: 5, startDate: '2026-01-01' },
      },
    ],
  },
  {
    request: 'chatLoad of the classic API',
    ask: () => accountClassicApi.chatLoad(7),
    replies: [
      { form: 'no messages', reply: { Result: {} }, reads: { Result: { chatHistory: [] } } },
      {
        form: 'a time as a text',
        reply: { Result: { chatHistory: [{ id: 1, message: 'Hi', timeStamp: '17' }] } },
        reads: { Result: { chatHistory: [{ timeStamp: 17 }] } },
      },
    ],
  },
  {
    request: 'markMessagesAsRead',
    ask: () => accountApi.markMessagesAsRead(1),
    replies: [{ form: 'an empty body', reply: '', reads: '' }],
  },
  { request: 'toggleStrongAuthentication', ask: () => accountApi.toggleStrongAuthentication(true), replies: confirmed },
  { request: 'enableTwoFa', ask: () => accountApi.enableTwoFa(true), replies: confirmed },
  {
    request: 'updateConditions',
    ask: () => accountClassicApi.updateConditions('{}'),
    replies: [
      ...confirmed.slice(0, 2),
      { form: 'an empty record, which confirms nothing', reply: {}, reads: { status: '' } },
    ],
  },
  {
    request: 'closePunterAccount',
    ask: () => accountApi.closePunterAccount('Odds'),
    replies: [
      ...confirmed,
      { form: 'any other status', reply: { status: 'CLOSED' }, reads: { status: 'SUCCESS' } },
      { form: 'no status', reply: { message: 'Goodbye' }, reads: { status: 'SUCCESS' } },
      { form: 'a status that names a failure', reply: { status: 'FAILED' }, reads: { status: 'ERROR' } },
      {
        form: 'a refusal with an error status',
        reply: { errType: 'OPEN_BETS', details: 'Not yet' },
        status: 500,
        refusal: { errType: 'OPEN_BETS', details: 'Not yet' },
      },
    ],
  },
]
