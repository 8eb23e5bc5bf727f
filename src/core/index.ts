/*
 * Gathers the parts of the client core into the single `core` object and re-exports the node
 * classes and types that its users need beside it. `init` fills the shared `options` first,
 * because the other modules read them from that one object, then starts the configuration,
 * connects the live parts and asks for the tree. The reactions and the two streams are set up by
 * the first call alone, while `reconnect` can be called at any later time and reaches both
 * sockets.
 */
import { reaction } from 'mobx'
import { analytics } from './analytics'
import { betTypeCalculator } from './bets/betTypes'
import { conflict } from './bets/conflict'
import { placeRequest } from './bets/placeRequest'
import { boostedPrice, parlayPrice, returns } from './bets/returns'
import { sameGame } from './bets/sameGame'
import { teaser } from './bets/teaser'
import { betslip } from './betslip/betslip'
import { bonuses } from './bonuses/bonuses'
import { cms } from './cms/cms'
import { config } from './config'
import { global } from './global'
import { retryNow } from './http'
import { kyc } from './kyc'
import { options, type CoreOptions } from './options'
import { hasError, isNotLoggedIn } from './replies'
import { buildABet } from './sports/buildABet'
import { getEvents } from './sports/getEvents'
import { nodeCache } from './sports/nodeCache'
import { oddsConverter } from './sports/oddsConverter'
import { endOldMoves } from './sports/recentMoves'
import { dummySelection } from './sports/SelectionNode'
import { tree } from './sports/tree'
import { storage } from './storage'
import { accountWS } from './stream/accountWS'
import { sportWS } from './stream/sportWS'
import { lookUpMissing, subscriptions } from './stream/subscriptions'
import { ticker } from './ticker'
import { utils } from './utils'

export type { TrackingAction, TrackingProvider } from './analytics'
export type { Bet } from './betslip/Bet'
export type { BetLists, PlaceBetStatus } from './betslip/betslip'
export type { PlacementStatus } from './betslip/betslipInputs'
export type { QuickBetslip } from './betslip/QuickBetslip'
export type { BonusOffer } from './bonuses/bonuses'
export type { BoostedBets, BoostsWidget } from './cms/BoostsWidget'
export type { CarouselWidget } from './cms/CarouselWidget'
export type { CmsPageModel, CmsRow } from './cms/CmsPageModel'
export type { CmsWidgetModel } from './cms/CmsWidgetModel'
export type { LeagueScheduleWidget } from './cms/LeagueScheduleWidget'
export type { PromotionWidget } from './cms/PromotionWidget'
export type { QuickLinkItem, QuickLinksWidget } from './cms/QuickLinksWidget'
export type { SportsMenuWidget } from './cms/SportsMenuWidget'
export type { EventGroup, SportsWidget } from './cms/SportsWidget'
export type { PageTab, TabsWidget } from './cms/TabsWidget'
export type { TreeWidget } from './cms/TreeWidget'
export type { BetBuilderOwner } from './sports/buildABet'
export { EventNode } from './sports/EventNode'
export { MarketNode } from './sports/MarketNode'
export { SelectionNode } from './sports/SelectionNode'
export { CategoryNode, CompetitionNode, type KeyMarket } from './sports/treeNodes'
export type { PromotionData, SkeletonShape, WidgetProps, WidgetType } from './wire/wireCms'
export type { SubscriptionLevel } from './stream/subscriptionRegistry'

/**
 * The tree is asked anew at each call. A code that it does not hold, for instance before it is
 * loaded, counts as not racing.
 */
const isRacingSport = (code: string): boolean => tree.getSportByCode(code)?.isRacing ?? false

/**
 * The reactions below are never disposed of, so a second set would run each effect twice. This
 * flag keeps a repeated `init` from adding one.
 */
let isStarted = false

/** Opens the sports stream and starts loading the tree. Does not wait for the network, which may be missing. */
async function init(given: CoreOptions): Promise<void> {
  // Copies into the existing object instead of replacing it, so that modules which have imported
  // `options` see the new values. It comes first because until then the domain is empty and the
  // functions are placeholders.
  Object.assign(options, given)
  // Stands outside the guard, like the tree update at the end: a further `init` brings new options
  // and runs both again.
  config.start()
  if (!isStarted) {
    isStarted = true
    // A reaction skips the value that it starts with, so old moves are first ended when the
    // elapsed time changes.
    reaction(() => ticker._elapsedTime, endOldMoves)
    // The effect runs when the connection state changes, and acts on the change to connected
    // alone. So the lookup is repeated after each reconnection. It is wired before the streams
    // start, as a connection that already existed here would count as the starting value and
    // trigger nothing.
    reaction(
      () => sportWS.isConnected(),
      (isConnected) => isConnected && void lookUpMissing(),
    )
    sportWS.followScreen()
    accountWS.followSession()
  }
  void tree.update()
}

/** For when the network returns: reconnects at once instead of waiting out a backoff of up to 30 seconds. */
function reconnect(): void {
  sportWS.socket.reconnect()
  accountWS.socket.reconnect()
}

/** The client core, a singleton. Views read its fields directly and never copy them. */
export const core = {
  init,
  reconnect,
  retryNow,
  isNotLoggedIn,
  hasError,
  config,
  global,
  storage,
  utils,
  kyc,
  ticker,
  /** The two names of a draw selection. */
  selectionTypes: { D: 'D', Draw: 'Draw' },
  analytics,
  sports: { tree, nodeCache, getEvents, dummySelection, isRacingSport, oddsConverter, buildABet },
  subscriptions,
  sportWS,
  accountWS,
  bets: { betTypeCalculator, conflict, parlayPrice, boostedPrice, returns, teaser, sameGame, placeRequest },
  betslip,
  bonuses,
  cms,
}
