/** Now, as the trackers' services write a time. */
export const unixSeconds = (): string => String(Math.floor(Date.now() / 1000))
