/**
 * A screen's presentation model. Every member is optional. Requests start in `fetch`; reactions, timers and listeners in
 * `mount`. Returning to a page restarts the same model, so none of that belongs in the constructor.
 */
export interface Model<Props> {
  fetch?(): unknown
  /** May return what stops the things it has started, as a React effect does. */
  mount?(): void | (() => void)
  /** Runs after every render caused by a parent: keep it cheap. */
  update?(props: Props): void
  /** The page is left. May run more than once. */
  dispose?(): void
}

/** Keeps the props of the first render and adds nothing. */
export class PresentationModel<Props = object> {
  constructor(public props: Props) {}
}
