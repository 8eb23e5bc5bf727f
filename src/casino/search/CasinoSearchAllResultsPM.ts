import { makeAutoObservable } from 'mobx'
import { debounce } from '@/base/debounce'
import { CasinoWidgetPM } from '@/casino/widgets/CasinoWidgetPM'
import { WIDGET_TYPES } from '@/cms/widgets/WIDGET_TYPES'
import { casino } from '@/core/casino/casino'
import { CasinoWidget } from '@/core/casino/casinoWidgets'
import { SearchHistory } from './SearchHistory'

const searchDelay = 800
/** After this pause the hidden list renders the next results and loads their pictures. */
const prepareDelay = 400
/** Shorter texts are searched only on request, and never recorded. */
const shortestText = 3

const resultsLayout = { tabletCols: '4', mobileCols: '3', hideSearchBar: true, imageOrientation: 'square' }

/** One opening of the search modal. */
export class CasinoSearchAllResultsPM {
  searchText = casino.searchAllText
  searching = false
  readonly results = new CasinoWidgetPM(new CasinoWidget(resultsLayout, WIDGET_TYPES.CASINO, ''), false)
  private readonly history = new SearchHistory('casino.previousSearches', 3)
  private readonly prepareSoon = debounce(() => this.prepare(), prepareDelay)
  private readonly searchSoon = debounce(() => this.search(), searchDelay)

  constructor() {
    makeAutoObservable<this, 'prepareSoon' | 'searchSoon'>(
      this,
      { prepareSoon: false, searchSoon: false },
      { autoBind: true },
    )
  }

  get previousSearches(): readonly string[] {
    return this.history.texts
  }

  get searchResults(): number {
    return this.results.gamesCount
  }

  /** The results belong to the text in the field. Not so for one that is too short to be searched unasked. */
  get hasSearched(): boolean {
    return !this.searching && this.searchText !== '' && this.searchText === casino.searchFilter
  }

  /** The text is searched on request only. */
  get isTooShort(): boolean {
    return !this.searching && !this.hasSearched && this.searchText !== ''
  }

  mount(): void {
    void this.history.load()
    this.record()
    this.scheduleSearch()
  }

  dispose(): void {
    this.prepareSoon.cancel()
    this.searchSoon.cancel()
  }

  onSearchAllChange(text: string): void {
    this.searchText = text
    if (text.length >= shortestText) this.scheduleSearch()
  }

  onSearchAllSubmit(): void {
    this.searchSoon.cancel()
    this.search()
  }

  clearSearch(): void {
    this.onSearchAllChange('')
  }

  private scheduleSearch(): void {
    this.searching = true
    this.prepareSoon()
    this.searchSoon()
  }

  private prepare(): void {
    this.results.widget.upcomingFilter = this.searchText
  }

  private search(): void {
    this.prepareSoon.cancel()
    this.results.widget.upcomingFilter = undefined
    this.record()
    casino.searchAllText = this.searchText
    casino.searchFilter = this.searchText
    this.searching = false
  }

  private record(): void {
    if (this.searchText.length >= shortestText) void this.history.record(this.searchText)
  }
}
