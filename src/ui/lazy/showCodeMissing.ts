import { appStatusStore } from '@/base/appStatusStore'
import { Globals } from '@/base/Globals'
import { restart } from '@/platform/restart'
import { showAlert } from '@/ui/overlays/showAlert'

/** For a command, a modal or a page whose code is not there. Without `cancel` the customer can't go on. */
export function showCodeMissing(retry: () => unknown, cancel?: () => unknown): void {
  const { isOutdated } = appStatusStore
  const { translate } = Globals
  showAlert(
    translate(isOutdated ? 'page.new_version' : 'page.not_loaded'),
    translate(isOutdated ? 'page.new_version_hint' : 'page.check_connection'),
    [
      ...(cancel ? [{ text: translate('popup.cancel'), onPress: () => void cancel() }] : []),
      // Never by itself: it empties the betslip.
      isOutdated
        ? { text: translate('page.reload'), onPress: restart }
        : { text: translate('forms.try_again'), onPress: () => void retry() },
    ],
  )
}

/** For code without which the customer can only go on after a reload. */
export async function offerNewRelease(error: unknown): Promise<void> {
  await appStatusStore.checkRelease(error)
  if (appStatusStore.isOutdated) showCodeMissing(restart, () => {})
}
