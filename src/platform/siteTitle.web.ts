/** The document's own title; later it begins with that of the page on screen. Tests may have no document. */
export const siteTitle = globalThis.document?.title ?? ''
