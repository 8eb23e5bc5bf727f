import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { debounce } from '@/base/debounce'
import { core, type EventNode } from '@/core'
import { devWarn } from '@/platform/devWarn'
import { HALF_SECOND } from '@/ui/format/utils'
import { shortestSearch } from './eventSearchStore'

const mostResults = 49

/** Finds games by the names of teams, competitions and countries. */
export class EventSearchPM {
  searchText = ''
  events: readonly EventNode[] = []
  isSearching = false
  hasFailed = false
  /** The query that `events` belong to. */
  answered = ''
  /** A late reply never replaces a newer one, nor shows after the text was cleared. */
  private searches = 0
  readonly search = debounce(() => void this.searchNow(), HALF_SECOND)

  constructor() {
    makeAutoObservable<this, 'searches'>(
      this,
      { events: observableRef, searches: false, search: false },
      { autoBind: true },
    )
  }

  get groupedEvents(): { sport: string; events: EventNode[] }[] {
    const groups = new Map<string, EventNode[]>()
    for (const event of this.events) {
      const sport = event.sport.toUpperCase()
      const group = groups.get(sport)
      if (group) group.push(event)
      else groups.set(sport, [event])
    }
    return [...groups].map(([sport, events]) => ({ sport, events }))
  }

  get hasNoResults(): boolean {
    return this.answered !== '' && !this.events.length && !this.isSearching && !this.hasFailed
  }

  onChangeSearchText(text: string): void {
    this.searchText = text
    if (text.length >= shortestSearch) this.search()
    else if (!text) this.clearSearch()
  }

  clearSearch(): void {
    this.search.cancel()
    this.searches += 1
    this.searchText = ''
    this.answered = ''
    this.events = []
    this.isSearching = false
    this.hasFailed = false
  }

  async searchNow(): Promise<void> {
    this.search.cancel()
    const text = this.searchText
    if (!text) return
    const search = ++this.searches
    this.isSearching = true
    this.hasFailed = false
    let found: EventNode[] | undefined
    try {
      found = await core.sports.getEvents({
        slice: { from: 0, to: mostResults },
        search: { fields: ['name', 'compName', 'categoryName'], text },
        filters: [{ field: 'outright', value: 'false' }],
      })
    } catch (error) {
      devWarn('The search got no answer', error)
    }
    if (search !== this.searches) return
    runInAction(() => {
      this.isSearching = false
      this.hasFailed = !found
      if (!found) return
      this.events = found
      this.answered = text
    })
  }

  dispose(): void {
    this.search.cancel()
    this.searches += 1
  }
}
