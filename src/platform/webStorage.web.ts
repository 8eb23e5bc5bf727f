/** A browser's pages keep their storage from the app. */
export async function clearWebStorage(): Promise<void> {}
