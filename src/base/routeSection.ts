import { makeAutoObservable } from 'mobx'
import { appStore } from './appStore'

/** The section of the app that the customer is in, told by words in the route of the shown page. */
class RouteSection {
  constructor() {
    makeAutoObservable(this)
  }

  /** The one word that is found in any spelling. */
  get isCasino(): boolean {
    return appStore.route.toLowerCase().includes('casino')
  }

  get isHome(): boolean {
    return appStore.route.includes('home')
  }

  get isSocial(): boolean {
    return appStore.route.includes('social')
  }

  /** Also in the live casino. */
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
