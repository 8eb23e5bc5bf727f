/*
 * Builds the account menu as data: general entries, the customer's own pages, and support chat.
 * Each call reads the login state, visible products and features anew and stores the outcome in
 * `display`, so hidden rows stay in the result until `shownSections` filters them. The helpers
 * `own` and `ownSection` mark what needs a login and what also belongs on the account page. Links
 * to named pages go through `openPage`, which can put the time-out notice in a page's place.
 */
import { Globals } from '@/base/Globals'
import { openBetslip, openEventSearch, openSupportChat } from '@/base/modalSlots'
import type { RouteWithoutParams } from '@/base/routeTable'
import { openRegistration } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { isFieldDisplayed } from '@/forms/formSlots'
import { segmentStore } from '@/net/segmentStore'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import type { MenuRow, MenuSection } from './MenuSection'

/** During a time-out these pages are replaced by a notice with its end date. */
const closedInTimeout = new Set<RouteWithoutParams>([
  'PROMOTIONS_VIEW',
  'COMMUNICATION',
  'SECURITY',
  'ACCOUNT_EXCLUSIONS_VIEW',
  'CHANGE_PASSWORD',
])

/**
 * Opens a page by its route name, unless a time-out closes it; then the login store is told to
 * handle the time-out instead.
 */
function openPage(routeName: RouteWithoutParams): void {
  // All three conditions must hold. WITHDRAWAL_VIEW is not in the set, so it opens during a
  // time-out, and with `timeoutScreenEnabled` off so does PROMOTIONS_VIEW.
  const isClosed =
    closedInTimeout.has(routeName) && accountStore.onTimeout && Boolean(Globals.Features('timeoutScreenEnabled'))
  if (isClosed) loginStore.onTimeoutAccount()
  else Globals.navigate(routeName)
}

/** The menu's account sections. */
export function accountSections(): MenuSection[] {
  const isLoggedIn = accountStore.account !== null
  // Either source is enough to show the casino row.
  const hasCasino = Boolean(segmentStore.productVisibility.casino) || domainStore.casinoEnabled
  const hasChat = Boolean(Globals.Features('livechat.zendesk.key') || Globals.Features('livechat.five9.enabled'))

  // Makes a row for logged-in customers. A route name is opened through `openPage` and so respects
  // a time-out; a function is used as the link unchanged and skips that check. `display` can only
  // narrow the result: without a login the row is hidden whatever is passed.
  const own = (
    icon: MenuRow['icon'],
    label: string,
    target: RouteWithoutParams | (() => void),
    display = true,
  ): MenuRow => ({
    icon,
    label,
    link: typeof target === 'string' ? () => openPage(target) : target,
    display: isLoggedIn && display,
    onAccountPage: true,
  })
  // For a visitor all rows made by `own` are hidden, so `shownSections` drops the whole section.
  const ownSection = (title: string, rows: MenuRow[]): MenuSection => ({
    title,
    displayTitle: isLoggedIn,
    onAccountPage: true,
    rows,
  })

  // The order here is the order on screen. The first and last sections set no `onAccountPage` on
  // their rows, which leaves them empty on the account page, where they are dropped. The overview
  // row overrides the flag that `own` sets, so it appears in the drawer alone; its override must
  // stand after the spread to take effect.
  return [
    {
      title: '',
      displayTitle: false,
      rows: [
        {
          icon: 'search',
          label: Globals.translate('faq_help.search'),
          link: () => openEventSearch(),
          display: true,
          closeOption: true,
        },
        {
          icon: 'casino',
          label: 'Casino',
          link: () => Globals.navigate('CMS', { route: '/casino', title: 'casino' }),
          display: hasCasino,
        },
        { icon: 'home', label: 'Home', link: () => Globals.navigate('Home'), display: true },
        {
          icon: 'account',
          label: Globals.translate('header.login'),
          // `void` discards the result, as a link returns nothing.
          link: () => void loginStore.startLogin(),
          display: !isLoggedIn,
        },
        {
          icon: 'user-plus',
          label: Globals.translate('header.register'),
          link: () => openRegistration(),
          display: !isLoggedIn,
        },
      ],
    },
    ownSection(Globals.translate('header.user_menu.wallet'), [
      { ...own('account', Globals.translate('header.overview.overview'), 'ACCOUNT_OVERVIEW'), onAccountPage: false },
      own('withdraw', Globals.translate('header.wallet_menu.withdrawal'), 'WITHDRAWAL_VIEW'),
      own('deposit', Globals.translate('header.wallet_menu.deposit'), 'DEPOSIT_VIEW'),
      own('gift', Globals.translate('header.user_menu.my_bonuses'), 'PROMOTIONS_VIEW'),
    ]),
    ownSection(Globals.translate('header.user_menu.bet_history'), [
      own('ticket', Globals.translate('mybets.bet_status.open'), () => openBetslip('open')),
      own('check', Globals.translate('mybets.bet_status.closed'), () => openBetslip('settled')),
    ]),
    ownSection(Globals.translate('header.wallet_menu.transactions'), [
      own('cash', Globals.translate('top_nav.links.sportsbook.label'), 'SPORT_TRANSACTIONS'),
      own('document', Globals.translate('header.user_menu.win_loss_statement'), 'WIN_LOSS_STATEMENT'),
    ]),
    ownSection(Globals.translate('burger_menu.settings'), [
      own('settings', Globals.translate('header.overview.my_details'), 'ACCOUNT_DETAILS'),
      own('pencil', Globals.translate('header.overview.change_password'), 'CHANGE_PASSWORD'),
      own(
        'id-card',
        Globals.translate('header.overview.account_verification'),
        'VERIFY',
        Boolean(Globals.Features('account.documentUpload.showMenuItem')),
      ),
      own('mail', Globals.translate('header.overview.communication'), 'COMMUNICATION'),
      own(
        'shield',
        Globals.translate('header.overview.account_security'),
        'SECURITY',
        isFieldDisplayed('strongAuthentication') === true,
      ),
      own('alert', Globals.translate('header.overview.account_exclusions'), 'ACCOUNT_EXCLUSIONS_VIEW'),
      own(
        'history',
        Globals.translate('self_exclusion.limit_history'),
        'ACCOUNT_EXCLUSIONS_HISTORY_VIEW',
        Boolean(Globals.Features('account.limitsHistory')),
      ),
    ]),
    {
      title: 'More',
      displayTitle: isLoggedIn,
      rows: [{ icon: 'chat', label: 'Chat With Us', link: () => openSupportChat(), display: hasChat }],
    },
  ]
}
