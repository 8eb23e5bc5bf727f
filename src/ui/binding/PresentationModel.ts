/**
 * What a screen thinks. Every member is optional. `fetch` and `mount` start requests, reactions and timers, `dispose`
 * ends them; a page that the customer returns to starts the same model again, so nothing of that belongs into the
 * constructor.
 */
export interface Model<Props> {
  fetch?(): unknown
  mount?(): unknown
  /** Runs after every render that a parent caused: keep it cheap. */
  update?(props: Props): void
  /** May run more than once. */
  dispose?(): void
}

/** Keeps the props of the first render and adds nothing. */
export class PresentationModel<Props = object> {
  constructor(public props: Props) {}
}
