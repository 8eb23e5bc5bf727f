/*
 * Answers a list of candidate routes with one page of widgets. `findPage` normalizes the routes,
 * takes the first that names an entry in `pages`, and calls that entry with the `Place` read from
 * the first route. The entry returns a flat list, which `pageOf` turns into rows and skeletons.
 * Casino and text pages join the same map. Entries are functions, called anew for each reply,
 * because boosts, league links and tabs depend on the world's events and competitions at that
 * moment.
 */
import { advertisedCodes } from '@sandbox/world/accounts/bonuses'
import { keyKinds, marketRows } from '@sandbox/world/sports/marketRows'
import type { SportEvent } from '@sandbox/world/sports/model'
import { sportRules } from '@sandbox/world/sports/sportRules'
import type { World } from '@sandbox/world/World'
import type { CmsPageReply, WidgetProps, WidgetRecord } from '@/core/wire/wireCms'
import { casinoPages } from './casinoPages'
import { nextGames } from './picks'
import { placeOf, type Place } from './Place'
import { banners, promotionsFor } from './promotions'
import { textPages } from './textPages'
import { pageOf, widget } from './widget'

type Page = (place: Place) => WidgetRecord[]
type BoostTab = NonNullable<WidgetProps<'boostsSpecialsBets'>['tabs']>[number]
type QuickLinks = NonNullable<WidgetProps<'quickLinks'>['links']>[number]

const carousel = (...promotions: string[]) => widget('carousel', { promotions })

const nothingLive = 'Nothing is in play right now. The next games are not far away.'
const nothingToCome = 'There are no games to bet on right now. New ones come every day.'

// Leagues

/** The best known leagues of all sports. */
const leagueLinks = ({ world: { sports } }: Place): QuickLinks =>
  sports.competitions
    .filter(({ row }) => row.highlight)
    .sort((a, b) => (b.row.highlight ?? 0) - (a.row.highlight ?? 0))
    .map(({ record }) => ({ nodeId: String(record.id) }))

const socialLink = { type: 'cms', label: 'Social Bets', route: '/social', icon: 'SOCIALBETS' }

/**
 * Without a competition that has outrights, the sport gets no Futures tab. An empty or unknown
 * sport code matches nothing and gives false.
 */
const hasOutrights = ({ world, sport }: Place) =>
  world.sports.competitions.some(({ rules, row }) => rules.code === sport && row.outright)

// Featured bets

/**
 * Bets of these games that suit a card: pre-built parlays, or a player prop for each side. Deterministic, or the cards
 * would reorder while on screen.
 */
const boostsOf = (games: readonly SportEvent[], type: string) =>
  games.flatMap(({ markets }) => {
    // Joins the selections of all matching markets of one game, in market order, so the picks
    // below depend on that order alone.
    const bets = markets.filter(({ record }) => record.type === type).flatMap(({ selections }) => selections)
    // Takes the first bet and the one at the rounded-up middle: of six bets those at index 0 and
    // 3, of five also 0 and 3. A single bet gives index 1, which is undefined and dropped, so no
    // bet appears twice.
    const chosen = [bets[0], bets[Math.ceil(bets.length / 2)]].filter((bet) => bet !== undefined)
    // The anchors limit the pattern to this very type, so a longer type that merely contains it
    // does not match.
    return chosen.map(({ record }) => ({ selection: { id: String(record.id) }, marketTypeFilter: `^${type}$` }))
  })

/**
 * With three games per sport and at most two bets per game, the parlays tab holds up to twelve
 * bets and the other two up to six each.
 */
function boosts({ world: { sports } }: Place): WidgetRecord {
  const football = nextGames(sports, 'Pro Football', 3)
  const basketball = nextGames(sports, 'Pro Basketball', 3)
  const tabs: BoostTab[] = [
    {
      label: 'Parlays',
      paths: [
        ...boostsOf(football, 'AMERICAN_FOOTBALL:FT:ACCA:POPULAR'),
        ...boostsOf(basketball, 'BASKETBALL:FT:ACCA:POPULAR'),
      ],
    },
    { label: 'Touchdowns', paths: boostsOf(football, 'AMERICAN_FOOTBALL:FT:PROPATD') },
    { label: 'First Basket', paths: boostsOf(basketball, 'BASKETBALL:FT:PROP1STSCO') },
  ]
  // A tab without bets is dropped. If no game offers any, the widget is still returned, with an
  // empty list of tabs.
  return widget('boostsSpecialsBets', { title: 'Boosts & Specials', tabs: tabs.filter(({ paths }) => paths?.length) })
}

// Sports

const sportTabs = (place: Place) =>
  widget('tabs', {
    subRoutes: true,
    tabs: [
      { id: 1, label: 'Games', route: '' },
      { id: 2, label: 'Leagues', route: 'competitions' },
      ...(hasOutrights(place) ? [{ id: 3, label: 'Futures', route: 'futures' }] : []),
    ],
  })

/** A filter for all columns of the sport's event rows, then one per column. */
function marketFilters({ sport }: Place) {
  const kinds = keyKinds[sport] ?? []
  // With a single column, a filter for it would show the same as the one for all, so the sport
  // gets no filters. Sports missing from `keyKinds` end here too.
  if (kinds.length < 2) return {}
  // The type has the form the home page uses for its money line filter: the kind `ML` of
  // `AMERICAN_FOOTBALL` gives `AMERICAN_FOOTBALL:FT:ML`. A kind without a row gets an empty label.
  const columns = kinds.map((kind) => ({
    label: marketRows[sport]?.find((row) => row.kind === kind)?.name ?? '',
    type: `${sport}:FT:${kind}`,
  }))
  return { marketFilters: [{ label: 'All Lines', type: '' }, ...columns] }
}

const sportPage: Page = (place) => {
  const { sport } = place
  // An empty sport code leaves out the `sports` property altogether, instead of asking for a sport
  // with an empty name.
  const games = { ...(sport && { sports: [sport] }), emptyContentMessage: nothingToCome }
  // Racing gets neither tabs nor market filters nor grouping. The optional access lets unknown
  // codes fall through to the ordinary page.
  if (sportRules[sport]?.isRacing) return [widget('sports', games)]
  return [sportTabs(place), widget('sports', { ...games, ...marketFilters(place), groupBy: 'competition' })]
}

/**
 * When the route names no known competition, the id is empty, and the filter turns it into an
 * empty path list rather than a list with an empty path.
 */
const competitionPage: Page = ({ competition }) => [
  widget('title', {}),
  widget('sports', { path: [competition].filter(Boolean), emptyContentMessage: nothingToCome }),
  widget('leagueSchedule', { title: 'Futures', paths: [competition].filter(Boolean) }),
]

/**
 * Keys must have the form that `nameOf` returns. On equal keys the later one wins, so an entry
 * from `casinoPages` or `textPages` would replace one of the same name above it.
 */
const pages: Record<string, Page> = {
  home: (place) => [
    carousel(banners.welcome, banners.treble, banners.live),
    widget(
      'sports',
      {
        // Not "tonight": the sandbox plays around the clock, so that something is always live.
        title: 'Next Big Games',
        displayType: 'h1',
        sports: ['AMERICAN_FOOTBALL'],
        inplay: false,
        pageSize: 8,
        marketFilters: [{ label: 'Money Line', type: 'AMERICAN_FOOTBALL:FT:ML' }],
      },
      210,
    ),
    widget('sports', {
      title: 'Live',
      inplay: true,
      showTabs: true,
      tabsType: 'v1',
      groupBy: 'competition',
      pageSize: 6,
      emptyContentMessage: nothingLive,
    }),
    boosts(place),
    widget('quickLinks', { links: [[...leagueLinks(place), socialLink]] }),
    widget('sports', {
      title: 'Coming Up',
      inplay: false,
      showTabs: true,
      groupBy: 'competition',
      pageSize: 10,
      emptyContentMessage: nothingToCome,
    }),
  ],
  live: () => [
    widget('sports', {
      inplay: true,
      showTabs: true,
      tabsType: 'v1',
      groupBy: 'competition',
      emptyContentMessage: nothingLive,
    }),
  ],
  allsports: () => [widget('sportsMenu', {})],
  betlocal: ({ world: { sports } }) => {
    const home = sports.competitions.filter(({ row, rules }) => row.category === 'USA' && !rules.isRacing)
    // The image depends on the sport, not the league: a sport named `Hockey` gives
    // `league-hockey.webp`, and two such leagues of one sport would share it.
    const links = home
      .filter(({ row }) => row.highlight && row.weighting === 1)
      .map(({ record, rules }) => ({
        nodeId: String(record.id),
        image: `league-${rules.name.toLowerCase()}.webp`,
      }))
    // The paths end at the category, one level above the competition. Leagues of one sport share
    // theirs, so the set reduces two times `3:1002` to one.
    return [
      widget('title', { title: 'Bet Local' }),
      widget('quickLinks', { type: 'theme', imageOrientation: 'landscape', links: [links] }, 190),
      widget('sports', {
        path: [...new Set(home.map(({ rules, categoryId }) => `${rules.id}:${categoryId}`))],
        showTabs: true,
        groupBy: 'competition',
        emptyContentMessage: nothingToCome,
      }),
    ]
  },
  promotions: () => [
    widget('title', { title: 'Promotions' }),
    ...promotionsFor(advertisedCodes).map((id) =>
      widget('promotion', { id, tilespan: 3, type: 'STAND_ALONE', ratio: '16-9', size: '3' }),
    ),
  ],

  'sports/default': sportPage,
  'sports/default/competitions': (place) => [
    sportTabs(place),
    widget('tree', { displayType: 'cards', sport: place.sport }, 200),
    widget('tree', { title: 'All Leagues', sport: place.sport }),
  ],
  'sports/default/futures': (place) => [
    sportTabs(place),
    widget('tree', { displayType: 'coupons', sport: place.sport, outrights: true }),
  ],
  competition: competitionPage,

  ...casinoPages,

  social: () => [
    widget('title', { title: 'Social Bets' }),
    widget('leaderboard', {}),
    widget('recommended', {}),
    widget('chatRoom', {}),
    // Last, as it grows while the customer scrolls.
    widget('feeds', {}),
  ],
  rgvideo: ({ site }) => [widget('videoLink', { link: `${site}/s3/velmora/safer-gambling.mp4` }, 240)],
  ...textPages,
}

/** Ignores case and leading or trailing slashes. */
const nameOf = (route: string) => {
  const name = route.toLowerCase().replace(/^\/+|\/+$/g, '')
  // One entry serves the competitions of all sports: `/sports/basketball/competition/default`
  // becomes `competition`.
  return /^sports\/[^/]+\/competition\/default$/.test(name) ? 'competition' : name
}

/** The page of the first route that has one, else an empty page. */
export function findPage(world: World, site: string, routes: readonly string[]): CmsPageReply {
  // Looks at own keys only, or a route such as `/constructor` would find a member that every
  // object inherits.
  const name = routes.map(nameOf).find((route) => Object.hasOwn(pages, route)) ?? ''
  // The place comes from the first route even if the page belongs to a later one. For
  // `/sports/basketball` followed by `/sports/default`, the second names the page and the first
  // gives it the sport `BASKETBALL`.
  const widgets = pages[name]?.(placeOf(world, site, routes[0] ?? '')) ?? []
  return pageOf(name && `/${name}`, widgets)
}
