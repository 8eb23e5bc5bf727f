import { makeObservable, observableRef, runInAction } from 'mobx'
import { parseJson } from '@/core/wire/parseJson'
import { entriesOf, read } from '@/core/wire/readers'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { devWarn } from '@/platform/devWarn'

type Save = (text: string) => Promise<unknown>
type Load = () => Promise<string | null | undefined>

/** The games marked on this device. Storage failures are ignored: the list then lasts for this run. */
export class Favourites {
  rgsGameId: readonly string[] = []
  private storage: { save: Save; load: Load } | undefined = undefined
  private saving: Promise<unknown> = Promise.resolve()

  constructor() {
    makeObservable(this, { rgsGameId: observableRef })
  }

  setStorage = (save: Save, load: Load): void => {
    this.storage = { save, load }
  }

  /** Never replaces a list that has changed since the read began. */
  readFromStorage = async (): Promise<void> => {
    const before = this.rgsGameId
    try {
      const stored = await this.read()
      if (stored.length && this.rgsGameId === before) runInAction(() => (this.rgsGameId = stored))
    } catch (error) {
      devWarn('The favourite games were not read', error)
    }
  }

  toggleFavouriteGame = ({ rgsGameId }: Pick<CasinoGameInfo, 'rgsGameId'>): void => {
    const isMarked = this.rgsGameId.includes(rgsGameId)
    const change = (ids: readonly string[]) => {
      const others = ids.filter((id) => id !== rgsGameId)
      return isMarked ? others : [...others, rgsGameId]
    }
    runInAction(() => (this.rgsGameId = change(this.rgsGameId)))
    // Another browser tab may have changed the stored list since.
    this.saving = this.saving
      .then(async () => this.storage?.save(JSON.stringify(change(await this.read()))))
      .catch((error: unknown) => devWarn('The favourite games were not saved', error))
  }

  /** Rejects when the storage can't be read, so that no change is saved on top of nothing. */
  private async read(): Promise<readonly string[]> {
    return entriesOf(parseJson((await this.storage?.load()) ?? ''), read.text)
  }
}

export const favourites = new Favourites()
