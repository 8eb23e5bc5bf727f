export const appConstants = {
  // milliseconds
  ONE_SECOND: 1000,
  THIRTY_SECONDS: 30_000,

  // days
  /** Represents a permanent exclusion. */
  PERMANENT: 73_000,

  // months
  SIX_MONTHS: 6,

  // years
  ONE_YEAR: 1,
  TWO_YEARS: 2,
  THREE_YEARS: 3,
  FIVE_YEARS: 5,

  // lists
  /** Rows shown before paging, and rows added by each page. */
  INITIAL_DISPLAY_LENGTH: 15,
  NEXT_BET_PAGE_SIZE: 10,

  // server codes and ids
  /** The HTTP status that means maintenance. */
  MAINTENANCE_CODE: 503,
  /** The HTTP status of a file that is not there. */
  GONE_CODE: 404,
}
