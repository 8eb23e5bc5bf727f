import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { EventRecord } from '@/core/wire/wire'
import { sportsbookApi } from '@/net/sportsbookApi'
import { devWarn } from '@/platform/devWarn'

export const shortestSearch = 3

/** Whether the search modal is open, and a search through the classic API. */
export class EventSearchStore {
  showModal = false
  textInputValue = ''
  searchResults: readonly EventRecord[] = []
  searching = false
  hasSearched = false
  /** A late reply never replaces a newer one, nor shows after the text was cleared. */
  private searches = 0

  constructor(private searchEvents = sportsbookApi.searchEvents) {
    makeAutoObservable<this, 'searches' | 'searchEvents'>(
      this,
      { searchResults: observableRef, searches: false, searchEvents: false },
      { autoBind: true },
    )
  }

  toggleSearchModal(open: boolean): void {
    this.showModal = open
  }

  updateTextInputValue(text: string): void {
    this.textInputValue = text
  }

  async search(): Promise<void> {
    const text = this.textInputValue
    if (text.length < shortestSearch) return
    const search = ++this.searches
    this.searching = true
    this.hasSearched = false
    let found: EventRecord[] | undefined
    try {
      found = (await this.searchEvents('', text)).Events
    } catch (error) {
      devWarn('Events could not be searched', error)
    }
    if (search !== this.searches) return
    runInAction(() => {
      this.searching = false
      this.hasSearched = found !== undefined
      if (found) this.searchResults = found
    })
  }

  clearSearch(): void {
    this.searches += 1
    this.searchResults = []
    this.searching = false
    this.hasSearched = false
    this.textInputValue = ''
  }
}

export const eventSearchStore = new EventSearchStore()
