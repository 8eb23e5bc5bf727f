/** Browsers read out elements with a live role by themselves. */
export const announce = (_text: string): void => {}
