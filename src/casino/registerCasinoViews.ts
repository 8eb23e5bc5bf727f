import { casinoSearchAllBar, loadCasino } from '@/cms/widgets/casinoSlots'
import { WIDGET_TYPES } from '@/cms/widgets/WIDGET_TYPES'
import { registerWidget, registerListWidget } from '@/cms/widgets/widgetRegistry'
import { casino } from '@/core/casino/casino'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { casinoStore } from './casinoStore'
import { casinoGameLaunch } from './game/CasinoGameLaunchPM'

/** Each view loads when it is first shown. */
export function registerCasinoViews(): void {
  // One file, so that the lobby's widgets arrive together.
  const lobby = () => import('./widgets/lobbyWidgets')
  const SearchAllBar = lazyView(async () => (await lobby()).lobbyWidgets.searchAllBar, { loading: placeholder(66) })
  casinoSearchAllBar.fill(() => SearchAllBar)
  const preloads = [
    SearchAllBar.preload,
    registerListWidget(WIDGET_TYPES.CASINO, async () => (await lobby()).lobbyWidgets.games),
    registerListWidget(WIDGET_TYPES.HERO_WIDGET, async () => (await lobby()).lobbyWidgets.hero),
    registerWidget(WIDGET_TYPES.DOUBLE_ROW_WIDGET, async () => (await lobby()).lobbyWidgets.doubleRow),
    registerWidget(WIDGET_TYPES.CASINO_FILTER, async () => (await lobby()).lobbyWidgets.filterBar),
  ]
  loadCasino.fill(async () => {
    // Each widget shows when there are no games.
    const games = casino.init().catch(() => {})
    const views = await Promise.all(preloads.map((preload) => preload()))
    if (!views.every(Boolean)) throw new Error('The code of the lobby is missing')
    await games
  })
  registerModal(
    'casinoSearch',
    () => casinoStore.showSearchAllModal,
    async () => (await import('./search/CasinoSearchAllModal')).CasinoSearchAllModal,
    casinoStore.closeSearchAllModal,
  )
  registerModal(
    'casinoGame',
    () => casinoStore.selectedGame !== null,
    async () => (await import('./game/CasinoGameWebView')).CasinoGameWebView,
    casinoGameLaunch.onClose,
  )
}
