import { sportsbookApi } from '@/net/sportsbookApi'
import type { LeastReplies } from './LeastReplies'

const login = { accountId: 7, sessionToken: 'abc', username: 'alex' }
const noBalance = { wallets: [] }

export const sessionReplies: readonly LeastReplies[] = [
  {
    request: 'login',
    ask: () => sportsbookApi.login('alex', 'secret', '', '', 'device', undefined),
    replies: [
      { form: 'no more than who it is', reply: { Login: login }, reads: { Login: { ...login, selfLimits: [] } } },
      {
        form: 'a wallet without a balance, and nothing else of the balance',
        reply: { Login: { ...login, accountBalance: { wallets: [{ fundType: 'CASH' }] } } },
        reads: { Login: { accountBalance: { wallets: [{ fundType: 'CASH', balance: 0 }] } } },
      },
      {
        form: 'a limit without a value',
        reply: { Login: { ...login, accountBalance: noBalance, selfLimits: [{ name: 'DAILY_DEPOSIT_LIMIT' }] } },
        reads: { Login: login },
      },
      {
        form: 'numbers as texts',
        reply: {
          Login: { ...login, accountId: '7', accountBalance: { wallets: [{ fundType: 'CASH', balance: '12.50' }] } },
        },
        reads: { Login: { accountId: 7, accountBalance: { wallets: [{ balance: 12.5 }] } } },
      },
      {
        form: 'a refusal with an error status',
        reply: { Error: { code: 'INVALID_CREDENTIALS', value: 'No' } },
        status: 500,
        refusal: { code: 'INVALID_CREDENTIALS', value: 'No' },
      },
    ],
  },
  {
    request: 'keepAlive',
    ask: () => sportsbookApi.keepAlive(undefined, 'abc'),
    replies: [
      { form: 'bare', reply: { sessionToken: 'def' }, reads: { sessionToken: 'def' } },
      { form: 'wrapped', reply: { KeepAliveResponse: { sessionToken: 'def' } }, reads: { sessionToken: 'def' } },
      { form: 'nothing', reply: {}, reads: {} },
    ],
  },
]
