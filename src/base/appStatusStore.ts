import { makeAutoObservable, runInAction } from 'mobx'
import { domainStore } from '@/config/domainStore'
import type { NoAnswerError, RefusedError } from '@/core/errors'
import { send } from '@/core/transport'
import { appConstants } from './appConstants'
import { connectivityStore } from './connectivityStore'

/** The status of a HEAD request; undefined without a response. */
async function headStatus(url: string): Promise<number | undefined> {
  try {
    await send(url, { method: 'HEAD' })
    return 200
  } catch (error) {
    return (error as NoAnswerError | RefusedError).httpStatus
  }
}

/** What the app knows of its server and its release, and the testers' ways past maintenance. */
export class AppStatusStore {
  isInMaintenanceMode = false
  /** While true, probes leave the maintenance flag alone. */
  overrideMaintenanceMode = false
  /** A new release has removed a file of this one from the server. Only a reload helps. */
  isOutdated = false
  isEnvSelectorTriggered = false
  /** The files that the server is being asked for. */
  private readonly checks = new Map<string, Promise<number | undefined>>()

  constructor(private probe: (url: string) => Promise<number | undefined> = headStatus) {
    makeAutoObservable<this, 'probe' | 'checks'>(this, { probe: false, checks: false }, { autoBind: true })
  }

  /** Online, and the server is not in maintenance. */
  get isReachable(): boolean {
    return connectivityStore.isOnline && !this.isInMaintenanceMode
  }

  /** Probes for the rest of the process. Called once, by the startup screen. */
  watchMaintenance(): void {
    setInterval(this.isSiteInMaintenanceMode, appConstants.THIRTY_SECONDS)
  }

  async isSiteInMaintenanceMode(): Promise<void> {
    const status = await this.probe(domainStore.keepAliveUrl)
    if (status === undefined) return
    runInAction(() => {
      if (!this.overrideMaintenanceMode) this.isInMaintenanceMode = status === appConstants.MAINTENANCE_CODE
    })
  }

  /** Called with the error of an `import()`. In a browser it names the file, for which dozens of views can wait. */
  async checkRelease(error: unknown): Promise<void> {
    const file = error instanceof Error && 'request' in error && String(error.request)
    if (!file) return
    const check = this.checks.get(file) ?? this.probe(file).finally(() => this.checks.delete(file))
    this.checks.set(file, check)
    if ((await check) === appConstants.GONE_CODE) runInAction(() => (this.isOutdated = true))
  }

  setMaintenanceMode(flag: boolean): void {
    this.isInMaintenanceMode = flag
  }

  setOverrideMaintenanceMode(flag: boolean): void {
    this.overrideMaintenanceMode = flag
    if (!flag) void this.isSiteInMaintenanceMode()
  }

  setEnvSelectorState(flag: boolean): void {
    this.isEnvSelectorTriggered = flag
  }
}

export const appStatusStore = new AppStatusStore()
