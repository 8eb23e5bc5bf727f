import { runInAction } from 'mobx'
import { session, type Account } from '@/core/session'

interface Facts extends Omit<Partial<Account>, 'accountId' | 'accountBalance'> {
  accountId?: number | string
  accountBalance?: Partial<Account['accountBalance']>
  token?: string
  geoToken?: string
}

/** Puts this customer into the session without the steps of a login; without facts, a visitor. */
export function setCustomer(facts?: Facts | null): void {
  const { token = 'token', geoToken = '', ...account } = facts ?? { token: '' }
  const accountBalance = { wallets: [], currency: 'USD', withdrawal: 0, amount: 0, ...account.accountBalance }
  const known = facts && { accountId: 1, username: 'ann', selfLimits: [], ...account, accountBalance }
  const isOther = String(known?.accountId ?? '') !== session.accountId
  runInAction(() => {
    Object.assign(session, { account: known ?? null, token, geoToken })
    if (isOther) Object.assign(session, { epoch: session.epoch + 1, key: {}, firstToken: token })
  })
}
