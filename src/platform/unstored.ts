/** Keeps a request and its reply off the disk. Android ignores the option and obeys the header. */
export const unstored: RequestInit = { cache: 'no-store', headers: { 'Cache-Control': 'no-store' } }
