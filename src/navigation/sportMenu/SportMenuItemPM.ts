/*
 * Derives what a strip entry shows and does from its props, the feature flags and the sports tree.
 * A press runs the entry's own onClick if it has one; otherwise it is tracked and then routed by
 * the path.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { core } from '@/core'
import { SportMenuCode, type SportMenuEntry } from './SportMenuPM'

export interface SportMenuItemProps {
  sport: SportMenuEntry
  /** The current page's sport, in lower case. */
  activeSport: string
  isInPlay: boolean
}

/**
 * Used for the highlight and for the memo around the item, so both judge alike. SOCCER matches
 * "soccer".
 */
export const isActiveEntry = ({ sport, activeSport }: SportMenuItemProps) => activeSport === sport.code.toLowerCase()

/**
 * These codes go into the path as they are, whereas a sport is put in lower case under /sports/.
 */
const hasOwnPage = new Set<string>([SportMenuCode.inPlay, SportMenuCode.casino, SportMenuCode.promotions])

export class SportMenuItemPM {
  constructor(public props: SportMenuItemProps) {
    // Only the reference to the props is observed, not their fields, so update has to replace the
    // whole object for the getters to follow.
    makeAutoObservable(this, { props: observableRef }, { autoBind: true })
  }

  update(props: SportMenuItemProps): void {
    this.props = props
  }

  get sportCode(): string {
    return this.props.sport.code
  }

  get isActiveSport(): boolean {
    return isActiveEntry(this.props)
  }

  get hasIcon(): boolean {
    return this.sportCode !== SportMenuCode.home || !Globals.Features('sportMenu.homeLabelOnly')
  }

  get label(): string {
    const { name } = this.props.sport
    if (name) return name
    if (this.sportCode === SportMenuCode.inPlay && Globals.Features('sportMenu.showLiveNowTitle'))
      return Globals.translate('sport_menu.live_now')
    // SOCCER asks for sport.name.soccer and passes the text of header.soccer as the second
    // argument.
    const code = this.sportCode.toLowerCase()
    return Globals.translate(`sport.name.${code}`, Globals.translate(`header.${code}`))
  }

  /** The total over all sports, on the in-play entry only; 0 hides the counter. */
  get inPlayEventsCount(): number {
    if (this.sportCode !== SportMenuCode.inPlay || !Globals.Features('sportMenu.icons.eventCounter')) return 0
    return core.sports.tree.numEventsInplayDisplayed
  }

  /** Undefined for an entry that does something else. */
  get path(): string | undefined {
    const { sport, isInPlay } = this.props
    const code = this.sportCode
    // Comes first, so an own handler outranks what the code would lead to.
    if (sport.onClick) return undefined
    // On an in-play page, the in-play entry navigates back.
    if (code === SportMenuCode.home || (code === SportMenuCode.inPlay && isInPlay)) return '/home'
    if (hasOwnPage.has(code)) return `/${code}`
    return `/sports/${code.toLowerCase()}`
  }

  onPress(): void {
    const { onClick } = this.props.sport
    if (onClick) onClick()
    else this.openSport()
  }

  private openSport(): void {
    const { path = '', sportCode: code } = this
    this.track()
    // The store takes the code in upper case, though the path has it in lower case: /sports/soccer
    // sets SOCCER.
    if (path.startsWith('/sports/')) appStore.sport = code.toUpperCase()
    // The casino has a path for its link, but a press opens it by view name with parameters.
    if (code === SportMenuCode.casino) Globals.navigate('CMS', { route: 'casino', title: 'casino' })
    else webToAppRoute(path)
  }

  private track(): void {
    const { actions, track } = core.analytics
    // Decided by code and not by path: an in-play entry that leads back to /home is still tracked
    // as in-play.
    if (this.sportCode === SportMenuCode.home) return
    if (this.sportCode === SportMenuCode.inPlay) track(actions.ingameClicked)
    else if (this.sportCode === SportMenuCode.promotions) track(actions.promotionsClicked)
    else track(actions.sportClicked.action.replace('{SPORT}', this.sportCode.toLowerCase()))
  }
}
