const latest = Date.UTC(9999, 0, 1)

/** In epoch milliseconds; 0 for none. An end that no `Date` can hold still counts, as the latest that can be shown. */
export const readTimeoutEnd = (value: string | number | undefined): number =>
  Math.min(Math.max(Number(value) || 0, 0), latest)
