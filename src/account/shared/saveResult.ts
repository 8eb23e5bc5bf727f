import { Globals } from '@/base/Globals'
import { showError, showUnconfirmed } from './alerts'

/** How the save of a setting ended. `reason` is the server's own text; "ignored" leaves nothing to report. */
export type SaveResult = { kind: 'saved' | 'unconfirmed' | 'ignored' } | { kind: 'failed'; reason?: string }

/** For a save without an answer: only the server's state, read again, can tell. */
export const resultAfterReload = (isReloaded: boolean, holdsChange: boolean): SaveResult => ({
  kind: isReloaded ? (holdsChange ? 'saved' : 'failed') : 'unconfirmed',
})

/** Shows nothing for a save that succeeded. */
export function reportIfUnsaved(result: SaveResult): void {
  if (result.kind === 'unconfirmed') showUnconfirmed()
  if (result.kind !== 'failed') return
  const failed = Globals.translate('register.errors.problems_encountered_saving')
  showError([failed, result.reason].filter(Boolean).join('\n'))
}
