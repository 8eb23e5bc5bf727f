/**
 * A screen's presentation model. Every member is optional. `fetch` and `mount` start requests, reactions and timers,
 * and `dispose` stops them. Returning to a page restarts the same model, so none of that belongs in the constructor.
 */
export interface Model<Props> {
  fetch?(): unknown
  mount?(): unknown
  /** Runs after every render caused by a parent: keep it cheap. */
  update?(props: Props): void
  /** May run more than once. */
  dispose?(): void
}

/** Keeps the props of the first render and adds nothing. */
export class PresentationModel<Props = object> {
  constructor(public props: Props) {}
}
