import { reloadAppAsync } from 'expo'

/** Restarts the process. Environment, jurisdiction and language change only this way. */
export function restart(): void {
  void reloadAppAsync('settings changed')
}
