/** Phones have no keyboard focus to restore. */
export const keepFocus = (): (() => void) => () => {}
