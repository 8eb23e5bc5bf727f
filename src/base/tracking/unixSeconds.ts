/** The current time in the trackers' format. */
export const unixSeconds = (): string => String(Math.floor(Date.now() / 1000))
