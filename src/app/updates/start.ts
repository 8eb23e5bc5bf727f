/*
 * Connects the update stores to what drives them: segment settings, returns to the foreground, and
 * modals whose conditions read observable flags.
 */
import { onForeground } from '@/base/lifecycle'
import { onSegmentSettings } from '@/net/segmentStore'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { appUpdateStore } from './appUpdateStore'
import { patchApplier } from './patchApplier'

export function start(): void {
  // The stores bind their methods with `autoBind`, so these can be passed without losing `this`.
  onSegmentSettings.add(appUpdateStore.take)
  onForeground.add(appUpdateStore.follow)
  registerModal(
    'updateDownload',
    () => patchApplier.inProgress,
    async () => (await import('./UpdateDownloadModal')).UpdateDownloadModal,
  )
  registerModal(
    'versionUpdate',
    () => appUpdateStore.updateModalVisible,
    async () => (await import('./VersionUpdateModal')).VersionUpdateModal,
  )
}
