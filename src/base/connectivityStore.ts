import { makeAutoObservable } from 'mobx'
import { watchConnectivity } from '../platform/connectivity'

/** The one watcher of the network for the whole process. */
export class ConnectivityStore {
  /** "none" without a network, else its kind; empty until the first report. */
  connectionType = ''

  constructor(watch = watchConnectivity) {
    makeAutoObservable(this, {}, { autoBind: true })
    watch(this.report)
  }

  get isOnline(): boolean {
    return this.connectionType !== 'none'
  }

  report(type: string): void {
    this.connectionType = type
  }
}

export const connectivityStore = new ConnectivityStore()
