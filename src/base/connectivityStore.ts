import { makeAutoObservable } from 'mobx'
import { watchConnectivity } from '@/platform/connectivity'

/** The one watcher of the network for the whole process. */
export class ConnectivityStore {
  /** "none" without a network, else its kind; empty until the first report. */
  connectionType = ''

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isOnline(): boolean {
    return this.connectionType !== 'none'
  }

  /** Watches for the rest of the process. Called once, by the startup screen. */
  watch(): void {
    watchConnectivity(this.report)
  }

  report(type: string): void {
    this.connectionType = type
  }
}

export const connectivityStore = new ConnectivityStore()
