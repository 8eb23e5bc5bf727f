import { registerModal } from '@/ui/overlays/modalRegistry'
import { cmsModalStore } from './pages/cmsModalStore'

export function start(): void {
  registerModal(
    'cms',
    () => cmsModalStore.showCMSModal,
    async () => (await import('./pages/CmsModal')).CmsModal,
  )
}
