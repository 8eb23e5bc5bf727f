import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { shownPrice } from '@/core/bets/moneyLine'
import { readTeaserTable, teaser, teaserPoints, type TeaserPoint, type TeaserTable } from '@/core/bets/teaser'
import { apiService } from '@/net/apiService'
import { devWarn } from '@/platform/devWarn'

/** The server's teaser offer: bets on several lines of one sport, all moved in the customer's favour. */
class TeaserStore {
  /** Market types whose main line can be teased. */
  markets: ReadonlySet<string> = new Set()

  constructor() {
    makeAutoObservable(this, { markets: observableRef }, { autoBind: true })
  }

  /** By sport code. The core's slip reads the same table. */
  get prices(): TeaserTable {
    return readTeaserTable(core.betslip.teaserTables)
  }

  /** Does not wait: the app works without teasers. */
  fetch(): void {
    void this.loadTeaserPrices()
    void this.loadTeaserMarkets()
  }

  async loadTeaserPrices(): Promise<void> {
    try {
      core.betslip.teaserTables = await apiService.getTeaserPrices()
    } catch (error) {
      devWarn('There are no teasers without their prices', error)
    }
  }

  async loadTeaserMarkets(): Promise<void> {
    try {
      const reply = await apiService.getTeaserMarkets()
      runInAction(() => (this.markets = new Set(reply.map(({ marketTypeCode }) => marketTypeCode))))
    } catch (error) {
      devWarn('There are no teasers without their markets', error)
    }
  }

  isTeaserSport(sport: string): boolean {
    return this.prices.has(sport)
  }

  isTeaserMarket(type: string): boolean {
    return this.markets.has(type)
  }

  minSelections(sport: string): number {
    return this.prices.get(sport)?.minTeams ?? 0
  }

  maxSelections(sport: string): number {
    return this.prices.get(sport)?.maxTeams ?? 0
  }

  isSelectionNumberCorrect(sport: string, teams: number): boolean {
    return this.isTeaserSport(sport) && teams >= this.minSelections(sport) && teams <= this.maxSelections(sport)
  }

  /** The points to choose from, with their American prices. */
  getLineAdjusts(sport: string, teams: number): readonly TeaserPoint[] {
    return teaserPoints(this.prices, sport, teams)
  }

  /** American; 0 when there is none. */
  getTeaserPrice(sport: string, teams: number, point: number): number {
    return teaser(this.prices, sport, teams, point)
  }

  /** An American price in the customer's format. */
  formattedTeaserPrice(price: number): string {
    return core.sports.oddsConverter.convertDecimalTo(shownPrice(price), Globals.oddsType)
  }
}

export const teaserStore = new TeaserStore()
