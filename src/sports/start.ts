import { openEventSearch } from '@/base/modalSlots'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { onEventOpened } from './row/openEvent'
import { eventSearchStore } from './search/eventSearchStore'

export function start(): void {
  openEventSearch.fill(() => eventSearchStore.toggleSearchModal(true))
  // Opening a result closes the search.
  onEventOpened.add(() => eventSearchStore.toggleSearchModal(false))
  registerModal(
    'eventSearch',
    () => eventSearchStore.showModal,
    async () => (await import('./search/EventSearchModal')).EventSearchModal,
  )
}
