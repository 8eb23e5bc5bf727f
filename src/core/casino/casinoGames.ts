import { computed, makeAutoObservable, observableRef } from 'mobx'
import { feature } from '@/core/options'
import type { CasinoGameInfo, Catalogue } from '@/core/wire/wireCasino'

/** The texts of a game that each name in the feature `casino.searchNameFilters` stands for. */
const searchFields: Record<string, (game: CasinoGameInfo) => string | undefined> = {
  name: ({ name }) => name,
  translation: ({ names }) => names?.en,
  aggregator: ({ aggregator }) => aggregator,
  provider: ({ provider }) => provider,
  type: ({ type }) => type,
  tags: ({ tags }) => tags?.map(({ name }) => name).join('\n'),
  category: ({ category }) => category,
}

/** The catalogue of games. Empty until loaded. */
export class CasinoGames {
  isLoaded = false
  private catalogue: Catalogue = { games: [], categories: {} }
  private recentIds: readonly string[] = []

  constructor() {
    makeAutoObservable<this, 'catalogue' | 'recentIds' | 'searchTexts'>(
      this,
      { catalogue: observableRef, recentIds: observableRef, searchTexts: computed({ keepAlive: true }) },
      { autoBind: true },
    )
  }

  get flatGames(): CasinoGameInfo[] {
    return this.catalogue.games
  }

  get count(): number {
    return this.flatGames.length
  }

  /** Newest first. */
  get recentlyPlayed(): CasinoGameInfo[] {
    return this.recentIds.flatMap((id) => this.flatGames.find(({ rgsGameId }) => rgsGameId === id) ?? [])
  }

  /** Lower-cased once per catalogue, so that a search is one pass over ready texts. */
  private get searchTexts(): Map<CasinoGameInfo, string> {
    const named = feature('casino.searchNameFilters')
    const fields = Object.entries(searchFields).filter(([name]) =>
      Array.isArray(named) ? named.includes(name) : name === 'name',
    )
    const textOf = (game: CasinoGameInfo) => fields.map(([, read]) => read(game) ?? '').join('\n')
    return new Map(this.flatGames.map((game) => [game, textOf(game).toLowerCase()]))
  }

  idsOf(category: string): readonly string[] {
    const { categories } = this.catalogue
    return Object.hasOwn(categories, category) ? categories[category]! : []
  }

  search(games: CasinoGameInfo[], text: string): CasinoGameInfo[] {
    const { searchTexts } = this
    const wanted = text.trim().toLowerCase()
    return wanted ? games.filter((game) => searchTexts.get(game)?.includes(wanted)) : games
  }

  setCatalogue(catalogue: Catalogue): void {
    this.catalogue = catalogue
    this.isLoaded = true
  }

  /** `ten` keeps only the first ten. */
  setRecentlyPlayedGames(rgsGameIds: readonly string[], ten = false): void {
    this.recentIds = [...new Set(rgsGameIds)].slice(0, ten ? 10 : undefined)
  }
}
