/** Keeps a request and its reply off the disk. Android ignores the option and obeys the header. */
export const unstored = { cache: 'no-store', headers: { 'Cache-Control': 'no-store' } } as const
