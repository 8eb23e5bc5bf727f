import { openEventSearch } from '@/base/modalSlots'
import { onEventOpened } from './row/openEvent'
import { eventSearchStore } from './search/eventSearchStore'

export function start(): void {
  openEventSearch.fill(() => eventSearchStore.toggleSearchModal(true))
  // A result that opens its page closes the search above it.
  onEventOpened.add(() => eventSearchStore.toggleSearchModal(false))
}
