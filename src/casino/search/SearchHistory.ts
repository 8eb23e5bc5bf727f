import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { entriesOf, read } from '@/core/wire/readers'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

const warn = (error: unknown) => devWarn('The search history was not read or stored', error)

/** Past searches on this device, newest first, each once. Storage failures are ignored. */
export class SearchHistory {
  texts: readonly string[] = []
  private loading: Promise<void> | undefined = undefined

  constructor(
    private readonly key: string,
    private readonly most = Infinity,
  ) {
    makeAutoObservable<this, 'loading'>(this, { texts: observableRef, loading: false }, { autoBind: true })
  }

  load(): Promise<void> {
    this.loading ??= storage
      .getItem(this.key)
      .then((stored) => void runInAction(() => (this.texts = entriesOf(JSON.parse(stored ?? '[]'), read.text))))
      .catch(warn)
    return this.loading
  }

  async record(text: string): Promise<void> {
    await this.load()
    runInAction(() => (this.texts = [...new Set([text, ...this.texts])].slice(0, this.most)))
    await storage.setItem(this.key, JSON.stringify(this.texts)).catch(warn)
  }

  clear(): void {
    this.texts = []
    storage.removeItem(this.key).catch(warn)
  }
}
