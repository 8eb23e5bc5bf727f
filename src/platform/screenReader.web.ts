/** Browsers read out elements with a live role by themselves. */
export const announce = (_text: string): void => {}

/** Browsers don't tell. */
export const followScreenReader =
  (_report: (isOn: boolean) => void): (() => void) =>
  () => {}
