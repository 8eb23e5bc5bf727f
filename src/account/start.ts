/*
 * Has the transaction filters reset at logout, once start() has run.
 */
import { onLogout } from '@/base/lifecycle'
import { transactionsStore } from './transactions/transactionsStore'

export function start(): void {
  onLogout.add(transactionsStore.resetFilters)
}
