import { makeAutoObservable } from 'mobx'
import { Resource } from '@/base/Resource'
import type { EventRecord } from '@/core/wire/wire'
import { sportsbookApi } from '@/net/sportsbookApi'

export const shortestSearch = 3

/** Whether the search modal is open, and a search through the classic API. */
export class EventSearchStore {
  showModal = false
  textInputValue = ''
  private readonly results = new Resource((text: string) => this.find(text), { isPublic: true, keepPrevious: true })

  constructor(private searchEvents = sportsbookApi.searchEvents) {
    makeAutoObservable<this, 'searchEvents'>(this, { searchEvents: false }, { autoBind: true })
  }

  get searchResults(): readonly EventRecord[] {
    return this.results.value ?? []
  }

  get searching(): boolean {
    return this.results.isLoading
  }

  get hasSearched(): boolean {
    return this.results.value !== undefined && !this.results.isLoading && !this.results.hasFailed
  }

  toggleSearchModal(open: boolean): void {
    this.showModal = open
  }

  updateTextInputValue(text: string): void {
    this.textInputValue = text
  }

  async search(): Promise<void> {
    if (this.textInputValue.length >= shortestSearch) await this.results.load(this.textInputValue)
  }

  clearSearch(): void {
    this.results.clear()
    this.textInputValue = ''
  }

  private async find(text: string): Promise<EventRecord[]> {
    const { Events: events } = await this.searchEvents('', text)
    if (!events) throw new Error('The search reply has no events')
    return events
  }
}

export const eventSearchStore = new EventSearchStore()
