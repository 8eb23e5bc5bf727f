import { makeAutoObservable, observable, runInAction } from 'mobx'
import { AppState } from 'react-native'
import { mergedFeatures, type FeatureTree } from '../config/features'
import { core } from '../core'
import { sessionState } from './sessionState'
import { slot } from './hook'

export type RouteParams = Record<string, unknown> & {
  /** The web path that the page stands for. */
  route?: string
  sport?: string
  compId?: string | number
  eventId?: string | number
  /** Opens the login window first while nobody is logged in. */
  loginRequired?: boolean
  /** The page beneath stays live. */
  sameRoute?: boolean
  updateModal?: boolean
}

export interface NavigationRequest {
  routeName: string
  params: RouteParams
  key: string
  action?: unknown
}

/** What the root navigator offers while it is mounted. */
export interface NavigatorHandle {
  open(request: NavigationRequest): void
  /** Leaves the current page for one that was shown before it. */
  back(to: NavigationRequest): void
}

interface Visit extends NavigationRequest {
  route: string
}

export const AppStateTypes = { background: 'background', active: 'active', inactive: 'inactive' } as const

/** Opens the login window; the continuation runs once after the next successful login. */
export const openLogin = slot((_then: () => void): void => {})
/** Account details lock again whenever the customer moves on. */
export const lockAccountDetails = slot((_params: RouteParams): void => {})
export const trackNavigation = slot((_routeName: string): void => {})
export const trackScreen = slot((_route: string, _params: RouteParams): void => {})

const firstVisit: Visit = { routeName: 'POPULAR', route: '/home', params: {}, key: '/home' }
/** More pages back than anybody goes; an older one is forgotten. */
const longestHistory = 50

const needsLogin = (routeName: string, params: RouteParams) =>
  Boolean(params.loginRequired) || routeName.includes('social') || routeName.includes('ACCOUNT_OVERVIEW')

/** State of the app shell: where the customer is, how they got there, and in which state the app runs. */
export class AppStore {
  appBootComplete = false
  firstRender = true
  appState: string = AppState.currentState ?? AppStateTypes.active
  route = firstVisit.route
  params: RouteParams = {}
  /** Grows with every navigation that reaches the navigator; presentation models are disposed by it. */
  navigationCounter = 0
  isLandscape = false
  additionalInfoPopupShowed = false
  /** When the app last went to the background; 0 in the foreground. */
  backgrounded = 0
  /** Plain, not observable: a view sees changed features when it next renders. */
  features: FeatureTree | undefined
  readonly navRef: { current: NavigatorHandle | null } = { current: null }

  private currentSport = ''
  private history: Visit[] = [firstVisit]

  constructor() {
    makeAutoObservable<this, 'history'>(
      this,
      { features: false, navRef: false, params: observable.ref, history: observable.shallow },
      { autoBind: true },
    )
  }

  get navigator(): NavigatorHandle | null {
    return this.navRef.current
  }

  get liveFeatures(): FeatureTree {
    return this.features ?? mergedFeatures()
  }

  get prevRouteName(): string {
    return this.history.at(-2)?.route ?? ''
  }

  /** Identifies the page that is shown. */
  get pageKey(): string {
    return this.history.at(-1)?.key ?? firstVisit.key
  }

  get sport(): string {
    return this.currentSport.toUpperCase()
  }

  set sport(code: string) {
    this.currentSport = code
  }

  setAppState(state: string): void {
    this.appState = state
  }

  onOrientationDidChange(orientation: string): void {
    this.isLandscape = orientation.includes('LANDSCAPE')
  }

  navigate(routeName: string, params: RouteParams = {}, action?: unknown, key?: string): void {
    trackNavigation(routeName)
    lockAccountDetails(params)
    const target = routeName === 'Home' ? 'POPULAR' : routeName
    this.completeRoute(target, params)
    if (!this.navigator || !target) return

    // The gate stands before anything of the shown page is cleared: closing the login window leaves it live.
    if (!sessionState.isLoggedIn && needsLogin(target, params)) {
      openLogin(() => this.navigate(target, params, action, key))
      return
    }

    const route = params.route || target
    const pageKey = key ?? (params.eventId ? `${route}_${params.eventId}` : route)
    if (!params.sameRoute) {
      void core.subscriptions.events.clearAll()
      core.cms.page = undefined
    }
    this.remember({ routeName: target, route, params, key: pageKey, ...(action === undefined ? {} : { action }) })
    trackScreen(route, params)
    this.navigationCounter += 1
    if (!params.sameRoute) core.subscriptions.events.show(pageKey)
    this.navigator.open({ routeName: target, params, key: pageKey, ...(action === undefined ? {} : { action }) })
  }

  /** One page further back each time. On the first page nothing happens, and the app stays open. */
  goBack(): void {
    if (!this.navigator) return
    lockAccountDetails({})
    const previous = this.history.at(-2)
    if (!previous) return
    this.history.pop()
    this.route = previous.route
    this.params = previous.params
    void core.subscriptions.events.clearAll()
    core.cms.page = undefined
    core.subscriptions.events.show(previous.key)
    this.navigator.back(previous)
  }

  /** The web path behind a page, where its parameters tell it. */
  private completeRoute(routeName: string, params: RouteParams): void {
    if (routeName === 'CMS' && params.route && !params.route.startsWith('/')) params.route = `/${params.route}`
    if (params.route?.startsWith('/casino') && core.casino.casinoGames.count) void core.casino.init()
    if (routeName === 'CMS_SPORTS_VIEW' && params.sport) params.route = `/sports/${params.sport.toLowerCase()}`
    if (routeName === 'POPULAR') params.route = '/home'
    if (routeName === 'Competition' && params.compId) params.route = core.sports.tree.getNodeUrl(params.compId, false)
    if ((routeName === 'Selections' || routeName === 'DETAILED_EVENT_VIEW') && params.eventId)
      params.route = core.sports.tree.getEventUrl(params.eventId)
    if (params.route?.endsWith('casino')) this.additionalInfoPopupShowed = false
  }

  private remember(visit: Visit): void {
    // Opening the page that is shown already (another tab of it, fresh parameters) is no step to go back over.
    if (this.pageKey === visit.key) this.history[this.history.length - 1] = visit
    else this.history.push(visit)
    if (this.history.length > longestHistory) this.history.shift()
    this.route = visit.route
    this.params = visit.params
  }
}

export const appStore = new AppStore()

export const setAppStore = (change: (store: AppStore) => void): void => runInAction(() => change(appStore))
