import { runInAction } from 'mobx'
import { sessionState } from '@/base/sessionState'
import { config } from '@/core/config'
import { accountStore, type AccountDetails } from '@/session/account/accountStore'

/** Sets the logged-in account, or none, without running any login steps. */
export function holdAccount(account: Partial<AccountDetails> | null): void {
  runInAction(() => {
    accountStore.account = account as AccountDetails | null
    sessionState.set({ accountId: account ? String(account.accountId ?? 1) : '' })
    config.currency = account?.accountBalance?.currency ?? 'USD'
  })
}
