const key = 'webStorageOwner'

/** Browsers have one kind of frame. */
export const keepsInOrdinaryView = false

/** A browser's pages keep their storage from the app. The next one that opens deletes it, as its owner is another one. */
export async function clearWebStorage(): Promise<void> {
  localStorage.setItem(key, crypto.getRandomValues(new Uint32Array(2)).join('-'))
}

/** Stands for the customer in `checkout.html`, at random. Empty in a browser that refuses all storage. */
export function storageOwner(): string {
  try {
    if (!localStorage.getItem(key)) void clearWebStorage()
    return localStorage.getItem(key) ?? ''
  } catch {
    return ''
  }
}
