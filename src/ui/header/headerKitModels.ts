import { action } from 'mobx'
import { Globals } from '@/base/Globals'
import { openBetslip, type BetslipTab } from '@/base/modalSlots'
import type { RouteWithoutParams } from '@/base/routeTable'
import { PropsModel } from '@/ui/binding/PropsModel'
import { removeSpacesCamelCaseString } from '@/ui/format/texts'
import type { TokenName } from '@/ui/theme/tokenNames'

/** What a screen gets from the navigator that shows it. */
export interface ScreenNavigation {
  navigate(route: RouteWithoutParams): void
  goBack(): void
}

/** Without any of these the back button goes one step back. */
export interface BackOptions {
  /** Takes effect only together with one of the other two. */
  backRoute?: RouteWithoutParams
  /** The betslip tab that opened the screen, and to which it returns. */
  openBetslipTab?: BetslipTab
  inAccountOverview?: boolean
}

export interface BackButtonProps extends BackOptions {
  navigation: ScreenNavigation
}

export class BackButtonModel extends PropsModel<BackButtonProps> {
  onPress = action((): void => {
    const { navigation, backRoute, openBetslipTab, inAccountOverview } = this.props
    if (backRoute && inAccountOverview && !openBetslipTab) return navigation.navigate(backRoute)
    // The slip returns to the page on which it was opened. Over this one, its end would lead here again.
    Globals.goBack()
    if (backRoute && openBetslipTab) openBetslip(openBetslipTab)
  })
}

interface HeaderTitleProps {
  title: string
  subtitle?: string
  /** Shifts the title left on iOS, for headers with more content on the right. */
  gap?: boolean
  /** The subtitle names the page, and the title only its area. */
  isPageBelow?: boolean
}

export class HeaderTitleModel extends PropsModel<HeaderTitleProps> {
  get title(): string {
    return this.props.title
  }

  get subtitle(): string {
    return this.props.subtitle ?? ''
  }

  get hasSubtitle(): boolean {
    return this.subtitle !== ''
  }

  get gap(): boolean {
    return this.props.gap ?? false
  }

  get translatedTitle(): string {
    return Globals.translate(`widget.casinoTitle.${removeSpacesCamelCaseString(this.title)}`, this.title)
  }
}

interface StatusLook {
  label: string
  background: TokenName
}

const statusLooks = new Map<string, StatusLook>([
  ['WIN', { label: 'Won', background: 'winSettledBetStatus' }],
  ['LOSE', { label: 'Lost', background: 'lostSettledBetStatus' }],
  ['CANCELLED', { label: 'Cancelled', background: 'closedSettledBetStatus' }],
  ['CASHED', { label: 'Cashed Out', background: 'cashedSettledBetStatus' }],
  ['CLOSED', { label: 'Closed', background: 'closedSettledBetStatus' }],
  ['VOID', { label: 'Void', background: 'voidSettledBetStatus' }],
  ['NOT_SET', { label: 'Not Set', background: 'notSetSettledBetStatus' }],
])

const unknownStatus: StatusLook = { label: '', background: 'undefinedSettledBetStatus' }

export class SettledBetStatusModel extends PropsModel<{ status: string }> {
  get look(): StatusLook {
    return statusLooks.get(this.props.status) ?? unknownStatus
  }
}
