import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { sameGameOf, sameGameTerms } from '@/core/betslip/sameGameTerms'
import type { EventNode } from './EventNode'
import { nodeCache } from './nodeCache'
import type { SelectionNode } from './SelectionNode'

/** Holds the legs and shows the price. */
export interface BetBuilderOwner {
  readonly selections: readonly SelectionNode[]
  onPriceChange(decimal: number): void
}

/** The event page's same-game parlay builder. */
class BuildABet {
  event: EventNode | undefined = undefined
  private owner: BetBuilderOwner | undefined = undefined
  private isBuilding = false
  /** Incremented on every start and stop, so that a start can tell whether it is stale when the terms arrive. */
  private moves = 0

  constructor() {
    makeAutoObservable<this, 'owner' | 'moves'>(
      this,
      { event: observableRef, owner: observableRef, moves: false },
      { autoBind: true },
    )
  }

  get building(): boolean {
    return this.isBuilding
  }

  /** The app sets false to stop, even while a start is pending. */
  set building(on: boolean) {
    this.moves += 1
    this.isBuilding = on
  }

  get isAvailable(): boolean {
    return this.terms?.available ?? false
  }

  /** No leg has been withdrawn. */
  get isAllActive(): boolean {
    return this.legs.every((leg) => leg.isDisplayed && leg.market?.isDisplayed)
  }

  get isOverSelectionLimit(): boolean {
    return this.legs.length > (this.terms?.maxLegs ?? Infinity)
  }

  /** For each group of mutually exclusive markets, the selections that can be added now. */
  get validSelectionGroups(): Record<string, string[]> {
    const selections = this.event?.markets.flatMap((market) => market.selections) ?? []
    return Object.fromEntries(
      (this.terms?.groups ?? []).map((types) => [
        types.join(),
        selections
          .filter(({ id, market }) => market && types.includes(market.type) && this.isValidLine(id))
          .map(({ id }) => id),
      ]),
    )
  }

  setParentStore(owner: BetBuilderOwner): void {
    this.owner = owner
  }

  async getBabSettings(): Promise<void> {
    if (this.event) await sameGameTerms.load(this.event.id)
  }

  /** True when building has begun. */
  async start(): Promise<boolean> {
    const { event } = this
    const move = ++this.moves
    await this.getBabSettings()
    if (!event || event !== this.event || move !== this.moves || !this.isAvailable) return false
    runInAction(() => (this.isBuilding = true))
    return true
  }

  /** Recomputes the price; 0 for legs that form no bet. The argument is ignored. */
  getBabBuilder(_flag?: boolean): void {
    const { price, valid } = sameGameOf(this.legs)
    this.owner?.onPriceChange(valid ? price : 0)
  }

  /** Whether this selection can be added to the current legs. */
  isValidLine(id: string | number): boolean {
    const selection = nodeCache.getSelection(id)
    if (!selection?.market?.buildABetEligible || selection.event !== this.event) return false
    return this.legs.length === 0 || sameGameOf([...this.legs, selection]).valid
  }

  private get legs(): readonly SelectionNode[] {
    return this.owner?.selections ?? []
  }

  private get terms() {
    return this.event && sameGameTerms.of(this.event.id)
  }
}

export const buildABet = new BuildABet()
