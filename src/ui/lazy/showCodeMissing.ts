import { appStatusStore } from '@/base/appStatusStore'
import { Globals } from '@/base/Globals'
import { restart } from '@/platform/restart'
import { showAlert, withdrawAlert, type AlertButton } from '@/ui/overlays/showAlert'

/** A modal that can't be refused lets the customer log out in place of it. */
export type CancelText = 'popup.cancel' | 'header.logout'

/** For a command, a modal or a page whose code is not there. The result takes the message back. */
export function showCodeMissing(
  retry: () => unknown,
  cancel: () => unknown = () => {},
  cancelText: CancelText = 'popup.cancel',
): () => void {
  const { isOutdated } = appStatusStore
  const { translate } = Globals
  const message = translate(isOutdated ? 'page.new_version_hint' : 'page.check_connection')
  const buttons: AlertButton[] = [
    // Without an answer, a modal that the end of the session leaves open could not be opened again.
    { text: translate(cancelText), onPress: () => void cancel(), outlastsSession: true },
    // Never by itself: it empties the betslip.
    isOutdated
      ? { text: translate('page.reload'), onPress: restart }
      : { text: translate('forms.try_again'), onPress: () => void retry() },
  ]
  showAlert(translate(isOutdated ? 'page.new_version' : 'page.not_loaded'), message, buttons)
  return () => withdrawAlert(buttons)
}

/** For code without which the customer can only go on after a reload. */
export async function offerNewRelease(error: unknown): Promise<void> {
  await appStatusStore.checkRelease(error)
  if (appStatusStore.isOutdated) showCodeMissing(restart)
}
