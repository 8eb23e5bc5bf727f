/*
 * Connects the slip to the core's bet builder engine, which holds the event and the building flag.
 * Legs are read straight from the core's slip, and the engine hands back their combined price
 * through `onPriceChange`. `connect` has to run before prices can arrive, and `setEvent` before
 * `start`.
 */
import { makeAutoObservable, reaction } from 'mobx'
import { Globals } from '@/base/Globals'
import { core, type BetBuilderOwner, type EventNode, type SelectionNode } from '@/core'

const engine = core.sports.buildABet

/** Combines several selections of one event into one bet. Meanwhile the slip holds nothing else. */
class BetBuilderStore implements BetBuilderOwner {
  /** The combined odds; 0 while the legs form no bet. */
  odds = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  connect(): void {
    engine.setParentStore(this)
    // The key, such as "12@0,13@1", changes when a leg comes, goes or gets another `rootIdx`, but
    // not when a price moves. It is false outside building, which keeps ordinary slips away from
    // the engine.
    reaction(
      () => this.building && this.selections.map(({ id, rootIdx }) => `${id}@${rootIdx}`).join(),
      (legs) => legs !== false && engine.getBabBuilder(true),
    )
  }

  get building(): boolean {
    return engine.building
  }

  get isAvailable(): boolean {
    return engine.isAvailable
  }

  get event(): EventNode | undefined {
    return engine.event
  }

  get selections(): readonly SelectionNode[] {
    return [...core.betslip.selections.values()]
  }

  /**
   * The limit is tested first, so it hides the message about unavailable legs.
   */
  get warning(): string {
    const name = Globals.translate('generic.bet_builder')
    if (engine.isOverSelectionLimit)
      return Globals.translate(
        'betslip.error.bab_selection_limit',
        `${name} selection limit exceeded, Please remove one or more of your selections`,
      )
    return engine.isAllActive ? '' : Globals.translate('betslip.error.unavailable_selection')
  }

  setEvent(event: EventNode): void {
    engine.event = event
    void engine.getBabSettings()
  }

  onPriceChange(decimal: number): void {
    this.odds = decimal
  }

  async start(): Promise<void> {
    // Remembered before the wait, so that a refusal doesn't drop another event chosen in the
    // meantime.
    const { event } = engine
    core.betslip.clear()
    if (await engine.start()) return
    // Refused. A start that was merely stopped may be retried.
    if (engine.event === event && !engine.isAvailable) engine.event = undefined
  }

  stop(): void {
    // Both changes fall in one action, so the reaction in `connect` finds building already off.
    engine.building = false
    core.betslip.clear()
  }
}

export const betBuilderStore = new BetBuilderStore()
