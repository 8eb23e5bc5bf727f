import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { ALL_PROVIDERS } from '@/casino/casinoConstants'
import { casinoStore } from '@/casino/casinoStore'
import { SearchHistory } from '@/casino/search/SearchHistory'
import { casino } from '@/core/casino/casino'

const mostSuggestions = 10

/** The bar's search screen. Sort order and provider are the store's, which resets them when the page is left. */
export class CasinoFilterBarPM {
  isSearchOpen = false
  isInputFocused = false
  searchInput = ''
  private readonly history = new SearchHistory('recentSearches')

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get recentSearches(): readonly string[] {
    return this.history.texts
  }

  get availableGamesNames(): string[] {
    const start = this.searchInput.toLowerCase()
    return this.gamesOfProvider.filter((name) => name.toLowerCase().startsWith(start)).slice(0, mostSuggestions)
  }

  /** The store also holds what its widgets showed before the provider was chosen. */
  private get gamesOfProvider(): readonly string[] {
    const { availableGames, selectedProvider } = casinoStore
    if (selectedProvider === ALL_PROVIDERS) return availableGames
    const found = casino.casinoGames.flatGames.filter(({ provider }) => provider === selectedProvider)
    const names = new Set(found.map(({ name }) => name))
    return availableGames.filter((name) => names.has(name))
  }

  /** The bar also mounts when it is scrolled back into view, which must not undo the chosen order. */
  mount(): void {
    if (!casinoStore.sortOrder)
      casinoStore.setSortOrder(Globals.Features('casino.casinoFilterWidget.defaultSortingType'))
    void this.history.load()
  }

  setSearchInput(text: string): void {
    this.searchInput = text
    if (!text) casino.searchFilter = ''
  }

  clearSearchInput(): void {
    this.setSearchInput('')
    this.isInputFocused = false
  }

  clearRecentSearches(): void {
    this.history.clear()
  }

  performSearch(): void {
    if (!this.searchInput) return
    casino.searchFilter = this.searchInput
    void this.history.record(this.searchInput)
    this.closeSearchModal()
  }

  performSearchFromHistory(text: string): void {
    this.setSearchInput(text)
    this.performSearch()
  }

  handleFocus(): void {
    this.isInputFocused = true
  }

  handleBlur(): void {
    this.isInputFocused = false
  }

  /** Shows the search in force, wherever it was made, so that it can be cleared here. */
  openSearchModal(): void {
    this.searchInput = casino.searchFilter
    this.isSearchOpen = true
  }

  closeSearchModal(): void {
    this.isInputFocused = false
    this.isSearchOpen = false
  }
}
