import { makeAutoObservable, runInAction } from 'mobx'
import { domainStore } from '@/config/domainStore'
import { devWarn } from '@/platform/devWarn'
import { patches } from '@/platform/patches'
import { storage } from '@/platform/storage'

/** Under this key devices in use hold the version of their patch. */
export const patchVersionKey = 'currentPatchVersion'

const progressPause = 500

/** Brings the patch that the operator offers. The app restarts with it; whatever goes wrong leaves the app as it is. */
export class PatchApplier {
  /** One download at a time. */
  inProgress = false
  /** The share that has arrived, from 0 to 1. */
  progress = 0
  /** Bytes. */
  totalSize = 0

  constructor(private module = patches) {
    makeAutoObservable<this, 'module'>(this, { module: false }, { autoBind: true })
  }

  /** Does nothing where this build can't check a patch, or when it lies anywhere but with the operator. */
  async applyPatch(url: string, version: string): Promise<void> {
    const { loader, publicKey } = this.module
    if (!url || this.inProgress) return
    if (!loader || !this.module.canApply(url, domainStore.domain))
      return devWarn('This build applies no patches; the app goes on as it is')

    Object.assign(this, { inProgress: true, progress: 0, totalSize: 0 })
    const watch = setInterval(this.readProgress, progressPause)
    try {
      await loader.applyPatch(url, publicKey)
      // Before the restart: a version that was not kept would be downloaded again at every start.
      await storage.setItem(patchVersionKey, version)
      loader.loadBundle()
    } catch (error) {
      devWarn('The patch was not applied', error)
    } finally {
      clearInterval(watch)
      runInAction(() => (this.inProgress = false))
    }
  }

  /** Back to what the app was shipped with. */
  async deletePatch(): Promise<void> {
    const { loader } = this.module
    if (!loader || this.inProgress) return
    try {
      await loader.deletePatch()
      await storage.removeItem(patchVersionKey)
      loader.loadBundle()
    } catch (error) {
      devWarn('The patch is still there', error)
    }
  }

  private async readProgress(): Promise<void> {
    const found = await this.module.loader?.getDownloadProgress().catch(() => undefined)
    if (!found?.totalSize) return
    runInAction(() => {
      this.progress = found.downloadedSize / found.totalSize
      this.totalSize = found.totalSize
    })
  }
}

export const patchApplier = new PatchApplier()
