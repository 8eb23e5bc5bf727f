export const appConstants = {
  // milliseconds
  ONE_SECOND: 1000,
  TEN_SECONDS: 10_000,
  THIRTY_SECONDS: 30_000,
  FIVE_MINUTES: 300_000,
  COUNTDOWN_INTERVAL: 250,
  SHOW_MORE_DEBOUNCE_DELAY: 500,

  // hours
  TWELVE_HOURS: 12,
  TWENTY_FOUR_HOURS: 24,

  // days
  CUSTOM_TIME_PERIOD: 0,
  ONE_DAY: 1,
  THREE_DAYS: 3,
  SEVEN_DAYS: 7,
  THIRTY_DAYS: 30,
  /** Represents a permanent exclusion. */
  PERMANENT: 73_000,

  // weeks
  ONE_WEEK: 1,
  TWO_WEEK: 2,
  THREE_WEEK: 3,
  FOUR_WEEK: 4,
  FIVE_WEEK: 5,
  SIX_WEEK: 6,

  // months
  ONE_MONTH: 1,
  TWO_MONTH: 2,
  THREE_MONTH: 3,
  SIX_MONTHS: 6,

  // years
  ONE_YEAR: 1,
  TWO_YEARS: 2,
  THREE_YEARS: 3,
  FIVE_YEARS: 5,

  // lists
  START: 0,
  TODAY: 0,
  SMALL_EVENT_TREE_END: 3,
  LARGE_EVENT_TREE_END: 6,
  EVENT_TREE_MARKET_LIMIT: 1,
  NO_EVENTS_FROM: 2,
  DAY_SPORT_LIMIT: 200,
  /** Rows shown before paging, and rows added by each page. */
  INITIAL_DISPLAY_LENGTH: 15,
  NEXT_BET_PAGE_SIZE: 10,
  POPULAR_EVENT_DISPLAY_LENGTH: 2,
  ACTIVE_SPORTS_TAB_INDEX: 1,

  // bets
  BANKER_DEFAULT_LINES: 89,
  NAP_DEFAULT_LINES: 1,
  DEFAULT_LINES: 1,

  // wallet indexes
  CASH_WALLET_INDEX: 0,
  CARD_WALLET_INDEX: 1,
  BANKIT_WALLET_INDEX: 2,

  // server codes and ids
  /** The HTTP status that means maintenance. */
  MAINTENANCE_CODE: 503,
  /** The HTTP status of a file that is not there. */
  GONE_CODE: 404,
  STATSCORE: 115,
  EXCLUDED_OUTRIGHT_ID: 2_757_030,
}
