import { reloadAppAsync } from 'expo'

/** Starts the process anew. Environment, jurisdiction and language change only this way. */
export function restart(): void {
  void reloadAppAsync('settings changed')
}
