import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { localeStore } from '@/i18n/localeStore'
import { devWarn } from '@/platform/devWarn'
import type { Screen } from './routes'

/** The code of one screen: brought when the page is first opened, then kept. */
export class LazyScreen {
  Screen: Screen | undefined = undefined
  hasFailed = false
  private isLoading = false

  constructor(private bring: () => Promise<Screen>) {
    makeAutoObservable<this, 'bring' | 'isLoading'>(
      this,
      { Screen: observableRef, bring: false, isLoading: false },
      { autoBind: true },
    )
  }

  async load(): Promise<void> {
    if (this.Screen || this.isLoading) return
    this.isLoading = true
    this.hasFailed = false
    try {
      const [screen] = await Promise.all([this.bring(), localeStore.loadWhole()])
      runInAction(() => (this.Screen = screen))
    } catch (error) {
      devWarn('A screen could not be loaded', error)
      runInAction(() => (this.hasFailed = true))
    } finally {
      this.isLoading = false
    }
  }
}
