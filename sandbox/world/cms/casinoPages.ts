/*
 * Builds the widget lists of the casino lobby, its category sections and the live casino, keyed by
 * route name. `pages.ts` spreads the map into its own, where `findPage` chooses an entry and calls
 * it with the `Place` of the request. The lobby picks the games of its shelves from the world's
 * casino by id, while a section passes on a category and no ids.
 */
import type { WidgetProps, WidgetRecord } from '@/core/wire/wireCms'
import type { Place } from './Place'
import { banners } from './promotions'
import { widget } from './widget'

/**
 * Each route except the empty one needs a `casino/` entry in `casinoPages`, since tabs outside the
 * lobby link there: `slots` becomes `/casino/slots`, and the empty route plain `/casino`. Tab ids
 * come from the position, so a reordering renumbers them.
 */
const sections = [
  { label: 'Lobby', icon: 'lobby', route: '' },
  { label: 'Slots', icon: 'slots', route: 'slots' },
  { label: 'Table', icon: 'table', route: 'table' },
  { label: 'Jackpots', icon: 'jackpots', route: 'jackpot' },
  { label: 'New', icon: 'new', route: 'new' },
  { label: 'Hot', icon: 'promotions', route: 'hot' },
  { label: 'For Fun', icon: 'roulette', route: 'demo' },
]

/** The lobby swaps the content under its tabs. On a section that was opened by a link, the tabs are links too. */
const tabs = (subRoutes: boolean) =>
  widget('tabs', {
    subRoutes,
    displaySearchBar: true,
    tabs: sections.map(({ route, ...tab }, index) => ({
      ...tab,
      id: index + 1,
      route: subRoutes ? route : `/casino${route && '/'}${route}`,
    })),
  })

/**
 * Built once at load and shared by the lobby and the sections, so nothing may change the record.
 * It holds only banner ids; `findPromotions` looks up their content later.
 */
const carousel = widget('carousel', { promotions: [banners.newGames, banners.liveTables] })

const filterBar = ({ world }: Place) =>
  widget('casinoFilterBar', {
    displaySearch: true,
    displaySortSelector: true,
    // This profile has the same menu beside the games' title.
    displayFilterByProviders: world.settings.profile !== 'extras',
  })

/**
 * The given props are spread last and override these defaults, which is how `list` gets its single
 * column.
 */
const games = (title: string, props: WidgetProps<'casino'>) =>
  widget('casino', { title, mobileCols: '3', tabletCols: '4', imageOrientation: 'square', ...props })

const list = { mobileCols: '1', tabletCols: '1' }

/** The first games of a category, with a link to all of them. */
function shelf({ world }: Place, title: string, category: string, count: number, props: WidgetProps<'casino'> = {}) {
  const all = world.casino.inCategory(category)
  const gameIds = all.slice(0, count).map(({ id }) => String(id))
  // The number counts the whole category, not the shelf: for 40 games and a count of 6 there are
  // six ids and the number 40.
  return games(title, { gameIds, showMoreLink: category, showMoreLinkNumber: all.length, ...props })
}

/**
 * Takes the title and category once, at load, and returns the function that builds the page for
 * each place.
 */
const section = (title: string, category: string, props?: WidgetProps<'casino'>) => (place: Place) => [
  carousel,
  tabs(false),
  filterBar(place),
  games(title, { category, ...props }),
]

/**
 * Keys are in lower case without outer slashes, because `nameOf` brings routes into that form
 * before the lookup.
 */
export const casinoPages: Record<string, (place: Place) => WidgetRecord[]> = {
  casino: (place) => [
    carousel,
    tabs(true),
    games('Recently Played', { widgetType: 'recently', sortByXAxis: true }),
    shelf(place, 'Hot', 'hot', 6),
    shelf(place, 'Jackpots', 'jackpot', 6, { highlightFirstGame: true }),
    widget('heroWidget', { title: 'Game of the Week', gameId: '1' }),
    widget('doubleRowWidget', { title: 'New this week', category: 'new' }),
    shelf(place, 'Table Games', 'table', 12, { sortByXAxis: true, imageOrientation: 'portrait' }),
    shelf(place, 'Slots', 'slots', 9),
    shelf(place, 'Play for Fun', 'demo', 3, list),
  ],
  'casino/slots': section('Slots', 'slots'),
  'casino/table': section('Table Games', 'table'),
  'casino/jackpot': section('Jackpots', 'jackpot'),
  'casino/new': section('New', 'new'),
  'casino/hot': section('Hot', 'hot'),
  'casino/demo': section('Play for Fun', 'demo', list),
  'live-casino': () => [
    widget('carousel', { promotions: [banners.liveTables] }),
    widget('tabs', {
      isLiveCasino: true,
      tabs: [
        { id: 1, label: 'Live Casino', route: '/live-casino' },
        { id: 2, label: 'Casino', route: '/casino' },
      ],
    }),
    games('Live Tables', { category: 'live', mobileCols: '2' }),
  ],
}
