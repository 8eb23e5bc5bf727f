import { Globals } from '@/base/Globals'
import type { Outcome } from '@/net/CriticalRequest'
import { showAlert } from '@/ui/overlays/showAlert'

export const showNotice = (title: string, message: string, onPress?: () => void): void =>
  showAlert(title, message, [{ text: Globals.translate('popup.ok'), onPress }])

export const showSuccess = (
  message = Globals.translate('self_exclusion.timeout_success_message'),
  onPress?: () => void,
) => showNotice(Globals.translate('account.alert.success'), message, onPress)

/** Without a message, or with an empty one, it says that the save failed. */
export const showError = (message?: string) =>
  showNotice(
    Globals.translate('account.alert.error'),
    message || Globals.translate('register.errors.problems_encountered_saving'),
  )

/** No answer came, so the changes may have been saved. */
export const showUnconfirmed = () => showError(Globals.translate('account.alert.unconfirmed'))

/** Shows nothing for a save that succeeded. */
export function reportIfUnsaved(outcome: Outcome<unknown>): void {
  if (outcome.kind === 'unknown') showUnconfirmed()
  if (outcome.kind !== 'refused') return
  const failed = Globals.translate('register.errors.problems_encountered_saving')
  showError([failed, outcome.refusal.value].filter(Boolean).join('\n'))
}

export const askYesOrNo = (title: string, question: string, onYes: () => void): void =>
  showAlert(title, question, [
    { text: Globals.translate('popup.no') },
    { text: Globals.translate('popup.yes'), onPress: onYes },
  ])
