/** Keeps a request and its reply off the disk. Another origin would have to allow a header. */
export const unstored: RequestInit = { cache: 'no-store' }
