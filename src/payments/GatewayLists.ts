import { action, actionBound, computed, makeObservable } from 'mobx'
import { Resource, type Loadable } from '@/base/Resource'
import { isDefiniteRefusal } from '@/core/errors'
import { Repeat } from '@/core/Repeat'

/**
 * What the server lists by gateway, as one list. A gateway that fails keeps its last entries, is asked again while a page
 * uses the list, and takes nothing from the others.
 */
export class GatewayLists<Entry> implements Loadable<readonly Entry[]> {
  readonly repeat = new Repeat(
    () => Promise.all(this.failed.map((list) => list.reload())),
    () => this.failed.every(({ error }) => isDefiniteRefusal(error)),
  )
  private readonly byGateway = new Map<string, Resource<readonly Entry[]>>()

  constructor(
    private readonly gateways: () => readonly string[],
    private readonly fetch: (gateway: string) => Promise<readonly Entry[]>,
  ) {
    makeObservable(this, { value: computed, entries: computed, load: action, reload: actionBound, clear: action })
    this.repeat.whileObserved(this, 'entries', () => this.hasFailed)
  }

  /** Undefined until each gateway has answered or failed, and while there is no answer at all. */
  get value(): readonly Entry[] | undefined {
    const missing = this.lists.filter(({ value }) => !value)
    const isAwaited = missing.some(({ hasFailed }) => !hasFailed)
    const hasNone = missing.length > 0 && missing.length === this.lists.length
    return isAwaited || hasNone ? undefined : this.entries
  }

  /** What is there so far. */
  get entries(): readonly Entry[] {
    return this.lists.flatMap(({ value = [] }) => value)
  }

  get isLoading(): boolean {
    return this.lists.some(({ isLoading }) => isLoading)
  }

  get hasFailed(): boolean {
    return this.failed.length > 0
  }

  get isExpired(): boolean {
    return this.lists.some(({ isExpired }) => isExpired)
  }

  /** Whether nothing of this gateway can be missing. What the server refuses to list would be missing for good. */
  isComplete(gateway: string): boolean {
    const lists = this.gateways().includes(gateway) ? [this.list(gateway)] : this.lists
    return lists.every(({ value, hasFailed, error }) => (hasFailed ? isDefiniteRefusal(error) : value !== undefined))
  }

  async load(): Promise<void> {
    // A gateway that has failed stays so while it is asked again, or it would hold up the others.
    await Promise.all(this.lists.map((list) => (list.hasFailed ? list.reload() : list.load())))
  }

  async reload(): Promise<void> {
    await Promise.all(this.lists.map((list) => list.reload()))
  }

  clear(): void {
    for (const list of this.lists) list.clear()
  }

  private get lists(): Resource<readonly Entry[]>[] {
    return this.gateways().map((gateway) => this.list(gateway))
  }

  private get failed(): Resource<readonly Entry[]>[] {
    return this.lists.filter(({ hasFailed }) => hasFailed)
  }

  private list(gateway: string): Resource<readonly Entry[]> {
    const list = this.byGateway.get(gateway) ?? new Resource(() => this.fetch(gateway))
    this.byGateway.set(gateway, list)
    return list
  }
}
