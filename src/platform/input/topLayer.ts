/** On phones the system keeps its alerts on top. */
export const keepOnTop =
  (_view: unknown, _onBackKey: () => void): (() => void) =>
  () => {}

export const coverPage =
  (_view: unknown): (() => void) =>
  () => {}
