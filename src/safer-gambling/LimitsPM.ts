import { selfLimitsStore } from './selfLimitsStore'

/** The model of a screen that shows the limits as the server holds them now. */
export class LimitsPM {
  readonly limits = selfLimitsStore.limits

  async fetch(): Promise<void> {
    await selfLimitsStore.fetchSelfLimits()
  }
}
