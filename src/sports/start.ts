import { openEventSearch } from '@/base/modalSlots'
import { onEventOpened } from './row/openEvent'
import { eventSearchStore } from './search/eventSearchStore'

export function start(): void {
  openEventSearch.fill(() => eventSearchStore.toggleSearchModal(true))
  // Opening a result closes the search.
  onEventOpened.add(() => eventSearchStore.toggleSearchModal(false))
}
