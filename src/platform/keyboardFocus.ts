/** Phones have no keyboard's focus to keep. */
export const keepFocus = (): (() => void) => () => {}
