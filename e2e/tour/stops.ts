// What the tour can't work out from the route and modal tables. The types ask for a row here for each route with
// required parameters and for each app-wide modal.
import type { World } from '@sandbox/world/World'
import type { PageName, ParamsOf, RouteWithoutParams } from '@/base/routeTable'
import type { ModalName } from '@/ui/overlays/modalRegistry'

export const tourist = 'alex'
/** In place of a username: before any login. */
export const visitor = 'a visitor'

function nextEvent({ sports, clock }: World, sport: string, outright = false, startsIn = 0) {
  const event = [...sports.events.values()].find(
    ({ competition, record }) =>
      competition.rules.code === sport &&
      Boolean(record.outright) === outright &&
      record.eventTime > clock.now() + startsIn,
  )
  if (!event) throw new Error(`The world has no ${sport} to come`)
  return event
}

const football = (world: World) => nextEvent(world, 'AMERICAN_FOOTBALL')

type RouteStop<Name extends PageName> = (world: World) => ParamsOf<Name>

/** Other routes open without parameters, unless they have a row too. */
export const routeStops: { [Name in Exclude<PageName, RouteWithoutParams>]: RouteStop<Name> } & {
  [Name in PageName]?: RouteStop<Name>
} = {
  CMS: () => ({ route: '/termsandconditions' }),
  CMS_SPORTS_VIEW: () => ({ route: '/sports/american_football', sport: 'american_football' }),
  COUPONS_VIEW: () => ({ sport: 'american_football' }),
  ALL_VIEW: () => ({ sport: 'american_football' }),
  DETAILED_EVENT_VIEW: (world) => ({ eventId: football(world).record.id }),
  OUTRIGHT_VIEW: (world) => ({ eventId: nextEvent(world, 'AMERICAN_FOOTBALL', true).record.id }),
  COUNTRY: (world) => ({ countryId: football(world).competition.categoryId }),
  COMPETITION: (world) => ({ compId: football(world).competition.record.id }),
  RACING_COMPETITION: (world) => {
    // Not the very next race, which could be run while its card is open.
    const { competition, record } = nextEvent(world, 'HORSE_RACING', false, 60 * 60_000)
    return { compId: competition.record.id, eventId: record.id }
  },
  LiveChat: ({ accounts, community, sharedBets }) => ({
    id: sharedBets.of(community.memberOf(accounts.find('sam')!))[0]!.combo.id,
  }),
  CASINO_GAME_LAUNCHER: () => ({ gameId: '7001', gameName: 'copper-canyon' }),
  SocialProfile: (world) => ({ accountId: world.accounts.find('sam')!.id }),
}

/** These routes show their content in a modal. */
export const routesWithModal: PageName[] = ['CASINO_GAME_LAUNCHER', 'ADA_CHAT']

/** The home teams of the next football games, to win. */
export function picksOf({ sports, clock }: World, count: number) {
  return [...sports.events.values()]
    .filter(({ competition, record }) => competition.rules.code === 'AMERICAN_FOOTBALL' && !record.outright)
    .filter(({ record }) => record.eventTime > clock.now() + 10 * 60_000)
    .toSorted((one, other) => one.record.eventTime - other.record.eventTime)
    .slice(0, count)
    .map(({ markets, sides }) => {
      const team = sides[0]!.participant.name
      const { record } = markets.flatMap(({ selections }) => selections).find((each) => each.record.name === team)!
      return { id: record.id, team }
    })
}

interface StopOptions<Exports> {
  /** A demo account for which the modal has something to show, or `visitor`. */
  username?: string
  /** For a modal that the back key does not simply close. */
  close?: (exports: Exports) => unknown
}

interface ModalStop extends StopOptions<never> {
  load: () => Promise<unknown>
  open: (exports: never) => unknown
}

/**
 * `open` and `close` get the running app's instance of the module. On the web they are sent to the page as text, so they
 * can use nothing but their argument, and the module must have loaded by then, as the store behind a modal's flag has.
 */
const stop = <Exports>(
  load: () => Promise<Exports>,
  open: (exports: Exports) => unknown,
  options?: StopOptions<Exports>,
): ModalStop => ({ load, open, ...options })

/** A modal that opens by itself when this account logs in, and lasts until it logs out. */
const afterLoginOf = (username: string) =>
  stop(
    () => import('@/core/session'),
    () => {},
    { username, close: ({ session }) => session.end() },
  )

export const modalStops: Record<ModalName | 'envSelector', ModalStop> = {
  betslip: stop(
    () => import('@/betslip/betslipStore'),
    ({ betslipStore }) => betslipStore.openAndNavigate('open'),
  ),
  betPlaced: stop(
    () => import('@/betslip/betslipStore'),
    ({ betslipStore }) => (betslipStore.showBetPlacedModal = true),
  ),
  documentUpload: stop(
    () => import('@/core/kyc'),
    ({ kyc }) => kyc.toggleUploadModal(true),
  ),
  registration: stop(
    () => import('@/base/webToAppRoute'),
    ({ openRegistration }) => openRegistration(),
    { username: visitor },
  ),
  registrationStatus: stop(
    () => import('@/base/webToAppRoute'),
    ({ openRegistration }) => openRegistration(),
    { username: 'docv' },
  ),
  kbaQuestionnaire: stop(
    () => import('@/registration/identity/verifyNowStore'),
    ({ verifyNowStore }) => verifyNowStore.onClick(),
    { username: 'unverified' },
  ),
  kycOverlay: stop(
    () => import('@/session/sessionHooks'),
    ({ openIdentityCheck }) => openIdentityCheck(),
    { username: 'scan' },
  ),
  bookingCode: stop(
    () => import('@/betslip/bookingCodeStore'),
    ({ bookingCodeStore }) => (bookingCodeStore.code = 'AB12CD34'),
  ),
  spinWheel: stop(
    () => import('@/rewards/wheel/spinWheelStore'),
    ({ spinWheelStore }) => (spinWheelStore.activeBetId = 1),
  ),
  login: stop(
    () => import('@/session/login/loginStore'),
    ({ loginStore }) => loginStore.toggleLoginModal(true),
    { username: visitor },
  ),
  locationPicker: stop(
    () => import('@/session/location/userLocationStore'),
    ({ userLocationStore }) => userLocationStore.openLocationModal(),
  ),
  eventSearch: stop(
    () => import('@/sports/search/eventSearchStore'),
    ({ eventSearchStore }) => eventSearchStore.toggleSearchModal(true),
  ),
  casinoSearch: stop(
    () => import('@/casino/casinoStore'),
    ({ casinoStore }) => casinoStore.toggleSearchAllModal(true),
  ),
  casinoGame: stop(
    () => import('@/casino/casinoStore'),
    ({ casinoStore }) =>
      casinoStore.launchGame(true, { id: '1', rgsGameId: '7001', name: 'A game', aggregator: 'PARIPLAY' }),
  ),
  paymentPage: stop(
    () => import('@/payments/gateways/paymentPageStore'),
    ({ paymentPageStore }) => Object.assign(paymentPageStore, { page: { html: '<p>A gateway</p>', options: {} } }),
    { close: ({ paymentPageStore }) => Object.assign(paymentPageStore, { page: undefined }) },
  ),
  cms: stop(
    () => import('@/cms/pages/cmsModalStore'),
    ({ cmsModalStore }) => cmsModalStore.toggleCMSModal('/termsandconditions'),
  ),
  more: stop(
    () => import('@/navigation/more/moreMenuStore'),
    ({ moreMenuStore }) => moreMenuStore.setMenuState(),
  ),
  supportChat: stop(
    () => import('@/social/support/supportChatStore'),
    ({ supportChatStore }) => supportChatStore.startChat(),
  ),
  liveChat: stop(
    () => import('@/social/support/liveChatStore'),
    ({ liveChatStore }) => liveChatStore.toggle(true),
  ),
  terms: afterLoginOf('terms'),
  responsibleGamingVideo: afterLoginOf('video'),
  updateDownload: stop(
    () => import('@/app/updates/patchApplier'),
    ({ patchApplier }) => (patchApplier.inProgress = true),
    { close: ({ patchApplier }) => (patchApplier.inProgress = false) },
  ),
  fitToPlay: stop(
    () => import('@/session/compliance/fitToPlayStore'),
    ({ fitToPlayStore }) => (fitToPlayStore.isModalVisible = true),
    { close: ({ fitToPlayStore }) => fitToPlayStore.hide() },
  ),
  restrictedLocation: stop(
    () => import('@/session/location/deviceLocationStore'),
    ({ deviceLocationStore }) => Object.assign(deviceLocationStore, { isLocationModalVisible: true }),
    { close: ({ deviceLocationStore }) => Object.assign(deviceLocationStore, { isLocationModalVisible: false }) },
  ),
  versionUpdate: stop(
    () => import('@/app/updates/appUpdateStore'),
    ({ appUpdateStore }) => (appUpdateStore.updateModalVisible = true),
    { close: ({ appUpdateStore }) => (appUpdateStore.updateModalVisible = false) },
  ),
  envSelector: stop(
    () => import('@/config/domainStore'),
    ({ domainStore }) => domainStore.onToggleEnvSelector(),
  ),
}
