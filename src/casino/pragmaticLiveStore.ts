import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { casino } from '@/core/casino/casino'
import type { PragmaticLive } from '@/core/casino/PragmaticLive'

/** The client of the live tables' feed. There is none unless the server's settings name the feed. */
class PragmaticLiveStore {
  sdk: PragmaticLive | undefined = undefined

  constructor() {
    makeAutoObservable(this, { sdk: observableRef, config: false }, { autoBind: true })
  }

  get config(): { url: string; casinoId: string } | undefined {
    const stage = core.config.isDevUat ? 'dev' : 'prod'
    const url = Globals.Features(`casino.pragmaticLive.${stage}.url`)
    return url ? { url, casinoId: Globals.Features(`casino.pragmaticLive.${stage}.casinoId`) ?? '' } : undefined
  }

  get loaded(): boolean {
    return this.sdk !== undefined
  }

  init(): void {
    const { config } = this
    if (this.loaded || !config) return
    this.sdk = new casino.stores.PragmaticLive(config.url, config.casinoId)
    this.sdk.init()
  }
}

export const pragmaticLiveStore = new PragmaticLiveStore()
