import { localeStore } from '@/i18n/localeStore'
import { devWarn } from '@/platform/devWarn'
import { loadCode } from '@/ui/lazy/loadCode'
import { BootSequence } from './BootSequence'

export type LateFeature = () => Promise<{ start(): void }>

/** Loads features side by side and starts each exactly once. Code that fails to load is retried like a boot step. */
export class LateFeatures {
  readonly sequence: BootSequence
  private loading: Promise<void> | undefined
  private started = new Set<string>()
  private isDone = false

  constructor(features: Record<string, LateFeature>) {
    const steps = Object.entries(features).map(([name, load]) => ({ name, run: () => this.startOne(name, load) }))
    this.sequence = new BootSequence([steps])
  }

  /** Undefined once all have started. A call during a retry delay retries at once. */
  start = (): Promise<void> | undefined => {
    if (this.isDone) return undefined
    void this.sequence.retry()
    this.loading ??= this.sequence.run().then(() => void (this.isDone = true))
    return this.loading
  }

  private async startOne(name: string, load: LateFeature): Promise<void> {
    const [feature] = await loadCode(() => Promise.all([load(), localeStore.loadWhole()]))
    // An attempt that timed out can still finish beside its retry.
    if (this.started.has(name)) return
    this.started.add(name)
    try {
      feature.start()
    } catch (error) {
      devWarn(`The feature "${name}" failed to start`, error)
    }
  }
}
