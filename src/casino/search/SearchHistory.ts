import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { entriesOf, read } from '@/core/wire/readers'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

const warn = (error: unknown) => devWarn('The search history was not read or stored', error)

/** Past searches on this device, newest first, each once. Storage failures are ignored. */
export class SearchHistory {
  texts: readonly string[] = []

  constructor(
    private readonly key: string,
    private readonly most = Infinity,
  ) {
    makeAutoObservable(this, { texts: observableRef }, { autoBind: true })
  }

  /** The search of another page or browser tab may have changed them since. */
  async load(): Promise<void> {
    try {
      const stored = JSON.parse((await storage.getItem(this.key)) ?? '[]')
      runInAction(() => (this.texts = entriesOf(stored, read.text)))
    } catch (error) {
      warn(error)
    }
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
