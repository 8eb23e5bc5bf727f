import { makeAutoObservable } from 'mobx'
import { appStore } from './appStore'
import { isSportsPage } from './routeTable'

/** The app's current section, derived from words in the page's route. */
class RouteSection {
  constructor() {
    makeAutoObservable(this)
  }

  /** The only word that is matched case-insensitively. */
  get isCasino(): boolean {
    return appStore.route.toLowerCase().includes('casino')
  }

  get isHome(): boolean {
    return appStore.route.includes('home')
  }

  /** Lists of games, and games themselves. */
  get isSports(): boolean {
    return isSportsPage(appStore.visit.routeName) || /^\/(home|live|sports)(\/|$)/.test(appStore.route)
  }

  get isSocial(): boolean {
    return appStore.route.includes('social')
  }

  /** Also true in the live casino. */
  get isInPlay(): boolean {
    return appStore.route.includes('live')
  }

  get isPromotions(): boolean {
    return appStore.route.includes('promotions')
  }

  get isBetLocal(): boolean {
    return appStore.route.includes('betlocal')
  }
}

export const routeSection = new RouteSection()
