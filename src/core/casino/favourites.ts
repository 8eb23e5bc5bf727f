import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { validEntries, is } from '@/core/wire/checks'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { devWarn } from '@/platform/devWarn'

type Save = (text: string) => Promise<unknown>
type Load = () => Promise<string | null | undefined>

/** The games marked on this device. Storage failures are ignored: the list then lasts for this run. */
export class Favourites {
  rgsGameId: readonly string[] = []
  private storage: { save: Save; load: Load } | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'storage'>(this, { rgsGameId: observableRef, storage: false }, { autoBind: true })
  }

  setStorage(save: Save, load: Load): void {
    this.storage = { save, load }
  }

  /** Never replaces a list that has changed since the read began. */
  async readFromStorage(): Promise<void> {
    const before = this.rgsGameId
    try {
      const text = await this.storage?.load()
      if (text && this.rgsGameId === before)
        runInAction(() => (this.rgsGameId = validEntries(JSON.parse(text), is.text)))
    } catch (error) {
      devWarn('The favourite games were not read', error)
    }
  }

  toggleFavouriteGame({ rgsGameId }: Pick<CasinoGameInfo, 'rgsGameId'>): void {
    const ids = this.rgsGameId
    this.rgsGameId = ids.includes(rgsGameId) ? ids.filter((id) => id !== rgsGameId) : [...ids, rgsGameId]
    this.storage
      ?.save(JSON.stringify(this.rgsGameId))
      .catch((error: unknown) => devWarn('The favourite games were not saved', error))
  }
}

export const favourites = new Favourites()
