import { makeAutoObservable, observable, reaction } from 'mobx'
import { config } from '@/core/config'
import { feature } from '@/core/options'
import { nodeCache } from '@/core/sports/nodeCache'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import { subscriptionRegistry } from '@/core/stream/subscriptionRegistry'
import { betslipInputs } from './betslipInputs'

/** The selections on the slip. Their markets stay subscribed. */
export class SlipLegs {
  readonly selections = observable.map<string, SelectionNode>({}, { deep: false })
  /** What the last customer left on the slip at logout. */
  private leftBehind = { accountId: '', legs: [] as readonly SelectionNode[] }

  constructor() {
    makeAutoObservable<this, 'leftBehind'>(this, { selections: false, leftBehind: false }, { autoBind: true })
    reaction(() => this.list, this.subscribe)
    // The app removes a leg by clearing its flag.
    reaction(
      () => this.list.filter(({ selected }) => !selected),
      (left) => left.forEach(({ id }) => this.selections.delete(id)),
    )
    reaction(
      () => config.accountId,
      (accountId, previous) => this.followAccount(accountId, previous),
    )
  }

  get list(): readonly SelectionNode[] {
    return [...this.selections.values()]
  }

  add(id: string | number): void {
    const selection = nodeCache.getSelection(id)
    const most = Number(feature('betslip.maxNumberSelections') ?? 14)
    if (!selection?.selected || this.selections.has(selection.id) || this.selections.size >= most) return
    selection.useSP = selection.hasOnlySP
    this.selections.set(selection.id, selection)
  }

  remove(id: string | number): void {
    const selection = this.selections.get(String(id))
    if (!selection) return
    this.selections.delete(selection.id)
    if (!selection.selected) return
    selection.selected = false
    betslipInputs.onSelectionRemovedCallback?.(selection.id)
  }

  clear(): void {
    const { list } = this
    this.selections.clear()
    for (const leg of list) leg.selected = false
    betslipInputs.onClearAllCallback?.()
  }

  private subscribe(legs: readonly SelectionNode[]): void {
    this.leftBehind.legs = this.leftBehind.legs.filter((leg) => legs.includes(leg))
    const markets = legs.flatMap(({ market }) => market ?? [])
    subscriptionRegistry.replace(
      'betslip',
      markets.map(({ event, type }) => ({ eventId: Number(event.id), type })),
    )
  }

  /** One customer's picks and stakes are never offered to the next. What a visitor has added since stays. */
  private followAccount(accountId: string, previous: string): void {
    if (previous) this.leftBehind = { accountId: previous, legs: this.list }
    if (!accountId) return
    if (accountId !== this.leftBehind.accountId) for (const { id } of this.leftBehind.legs) this.remove(id)
    this.leftBehind = { accountId: '', legs: [] }
  }
}
