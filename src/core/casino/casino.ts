import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { request } from '@/core/http'
import { options } from '@/core/options'
import { devWarn } from '@/platform/devWarn'

/** A game of the catalogue. */
export interface CasinoGameInfo {
  id: string
  rgsGameId: string
  name: string
}

/** The catalogue of games. Empty until loaded. */
class CasinoGames {
  flatGames: CasinoGameInfo[] = []

  constructor() {
    makeAutoObservable(this, { flatGames: observableRef })
  }

  get count(): number {
    return this.flatGames.length
  }
}

const casinoGames = new CasinoGames()
let loading: Promise<void> | undefined

async function load(): Promise<void> {
  try {
    const { games } = await request('GET', ['casino', 'games'], { query: { brand: options.brand } })
    if (Array.isArray(games)) runInAction(() => (casinoGames.flatGames = games))
  } catch (error) {
    devWarn('The catalogue of games was not loaded', error)
  } finally {
    loading = undefined
  }
}

export const casino = {
  casinoGames,
  init: (): Promise<void> => (loading ??= load()),
}
