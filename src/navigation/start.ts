/*
 * Registers the "more" menu as a modal whose component is imported only when its loader runs.
 */
import { registerModal } from '@/ui/overlays/modalRegistry'
import { moreMenuStore } from './more/moreMenuStore'

export function start(): void {
  registerModal(
    'more',
    () => moreMenuStore.isMenuVisible,
    async () => (await import('./more/MoreMenu')).MoreMenu,
    moreMenuStore.setMenuState,
  )
}
