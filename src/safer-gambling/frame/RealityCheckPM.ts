import { makeAutoObservable } from 'mobx'
import { SelfLimitKey } from '@/safer-gambling/limitTable'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'

export class RealityCheckPM {
  /** Undefined until the customer chooses; 0 when they have removed the highlight. */
  private choice: number | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** In minutes; 0 for none. */
  get interval(): number {
    return this.choice ?? (Number(selfLimitsStore.limitValue(SelfLimitKey.realityCheck)) || 0)
  }

  async fetch(): Promise<void> {
    await selfLimitsStore.fetchSelfLimits()
  }

  setInterval(minutes: number): void {
    this.choice = minutes === this.interval ? 0 : minutes
  }

  async onSubmit(): Promise<void> {
    if (this.interval) await selfLimitsStore.saveRealityCheckChanges(String(this.interval))
  }
}
