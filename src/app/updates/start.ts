import { onBooted, onForeground } from '@/base/lifecycle'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { appUpdateStore } from './appUpdateStore'
import { patchApplier } from './patchApplier'

export function start(): void {
  onBooted.add(appUpdateStore.check)
  onForeground.add(appUpdateStore.restart)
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
