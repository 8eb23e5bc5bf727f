/** Titles of pages that no other text names, and what a page says while it has nothing to show. */
export const pages = {
  'account.title.preferences': 'Preferences',
  'account.title.transactions': 'Transactions',
  'self_exclusion.limit_history': 'Limit History',

  'page.account_closure': 'Close Account',
  'page.bank': 'Bank',
  'page.history': 'History',
  'page.manage_cards': 'Manage Cards',
  'page.marketing_preferences': 'Marketing Preferences',
  'page.notifications': 'Notifications',

  'page.loading': 'Loading',
  'page.back': 'Back',
  'page.main_menu': 'Main menu',
  'page.open_menu': 'Open menu',
  'page.close_menu': 'Close menu',
  'page.not_loaded': 'This page could not be loaded',
  'page.part_not_loaded': 'This part could not be loaded',
  'page.slow': 'This takes longer than usual…',
  'page.empty': 'There is nothing here yet',
  'page.empty_hint': 'Try again in a little while.',
  'page.check_connection': 'Check your connection and try again.',
  'page.no_live_prices': 'Prices stand still. We are reconnecting…',
  'page.coming_later': 'This page is not part of the app yet.',

  'live_events.not_loaded': 'Games could not be loaded',
  'live_events.empty': 'No games right now',
  'search.not_answered': 'The search got no answer',
  'search.no_results_hint': 'Nothing goes by the name of "{text}".',

  'outrights.empty': 'No futures right now',
  'outrights.empty_hint': 'Bets on whole seasons and tournaments appear here.',
} as const
