import { actionBound, computed, makeObservable } from 'mobx'
import { Repeat } from '@/core/Repeat'
import { Resource, type Loadable, type ResourceOptions } from './Resource'

/** Which page is wanted, in each of the ways that servers count. */
export interface PageRequest {
  /** 0 for the first page. */
  index: number
  /** How many items the earlier pages held. */
  offset: number
  /** What the page before gave as its `cursor`. */
  cursor?: string | undefined
}

export interface Page<Item> {
  items: readonly Item[]
  hasMore: boolean
  cursor?: string | undefined
}

interface PagedOptions<Item> extends Pick<ResourceOptions, 'isPublic'> {
  /** Items that arrive between two requests shift the pages; by its key an item is listed only once. */
  keyOf: (item: Item) => string | number
}

interface List<Item, Args> {
  items: readonly Item[]
  args: Args
  next: PageRequest | undefined
}

interface NextPage<Item> {
  of: PageRequest
  page: Page<Item>
}

const firstPage: PageRequest = { index: 0, offset: 0 }

/**
 * A list that is loaded page by page, under the rules of `Resource`. `load` and `reload` start at the first page.
 *
 *     readonly history = new PagedResource(
 *       async ({ offset }, filter: Filter) => {
 *         const { bets, total } = await apiService.getBets(filter, offset)
 *         return { items: bets, hasMore: offset + bets.length < total }
 *       },
 *       { keyOf: (bet) => bet.id },
 *     )
 */
export class PagedResource<Item, Args extends unknown[] = []> implements Loadable<readonly Item[]> {
  readonly repeat = new Repeat(() => (this.hasFailed ? this.reload() : undefined))
  readonly nextPage: Resource<NextPage<Item> | undefined>
  private readonly list: Resource<List<Item, Args>, Args>

  constructor(
    private readonly fetch: (page: PageRequest, ...args: Args) => Promise<Page<Item>>,
    private readonly options: PagedOptions<Item>,
  ) {
    this.list = new Resource(
      async (...args: Args) => this.append({ items: [], args, next: firstPage }, await fetch(firstPage, ...args)),
      options,
    )
    // Taken in the same action that ends the loading: rows drawn with this page may ask for the next one at once.
    this.nextPage = new Resource(() => this.fetchNextPage(), { ...options, onValue: (page) => this.take(page) })
    makeObservable(this, {
      value: computed,
      hasMore: computed,
      load: actionBound,
      reload: actionBound,
      loadMore: actionBound,
      update: actionBound,
      clear: actionBound,
    })
  }

  /** The items of all pages so far. */
  get value(): readonly Item[] | undefined {
    return this.list.value?.items
  }

  get isLoading(): boolean {
    return this.list.isLoading
  }

  get hasFailed(): boolean {
    return this.list.hasFailed
  }

  get isExpired(): boolean {
    return this.list.isExpired
  }

  get hasMore(): boolean {
    return this.list.value?.next !== undefined
  }

  get isLoadingMore(): boolean {
    return this.nextPage.isLoading
  }

  get hasMoreFailed(): boolean {
    return this.nextPage.hasFailed
  }

  async load(...args: Args): Promise<void> {
    this.nextPage.clear()
    await this.list.load(...args)
  }

  async reload(): Promise<void> {
    this.nextPage.clear()
    await this.list.reload()
  }

  /**
   * Safe to call at every scroll event: it does nothing at the end of the list, while a page loads, or once one has
   * failed, which `LoadMore` shows and repeats.
   */
  async loadMore(): Promise<void> {
    if (this.hasMore && !this.isLoading && !this.isLoadingMore && !this.hasMoreFailed) await this.nextPage.load()
  }

  /** Edits the loaded items instead of reloading, which would lose the later pages. */
  update(edit: (items: readonly Item[]) => readonly Item[]): void {
    const list = this.list.value
    if (list) this.list.set({ ...list, items: edit(list.items) })
  }

  clear(): void {
    this.nextPage.clear()
    this.list.clear()
  }

  private async fetchNextPage(): Promise<NextPage<Item> | undefined> {
    const { next, args } = this.list.value ?? {}
    return next && args && { of: next, page: await this.fetch(next, ...args) }
  }

  private take(answer: NextPage<Item> | undefined): void {
    const list = this.list.value
    // After a reload, a logout or other arguments, the page continues a list that is gone.
    if (answer && list?.next === answer.of && !this.isLoading) this.list.set(this.append(list, answer.page))
  }

  private append(list: List<Item, Args>, { items, hasMore, cursor }: Page<Item>): List<Item, Args> {
    const { keyOf } = this.options
    const { index, offset } = list.next ?? firstPage
    const known = new Set(list.items.map(keyOf))
    return {
      args: list.args,
      items: [...list.items, ...items.filter((item) => !known.has(keyOf(item)))],
      next: hasMore ? { index: index + 1, offset: offset + items.length, cursor } : undefined,
    }
  }
}
