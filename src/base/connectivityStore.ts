import { makeAutoObservable } from 'mobx'
import { watchConnectivity } from '@/platform/connectivity'

/** The process's single network watcher. */
class ConnectivityStore {
  /** "none" when offline, else the network type; empty until the first report. */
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
