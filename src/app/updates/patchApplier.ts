import { makeAutoObservable, runInAction, when } from 'mobx'
import { domainStore } from '@/config/domainStore'
import { session } from '@/core/session'
import { devWarn } from '@/platform/devWarn'
import { patches } from '@/platform/nativeModules/patches'
import { storage } from '@/platform/storage'

/** Existing installs store their patch version under this key. */
export const patchVersionKey = 'currentPatchVersion'

const progressPause = 500

/** A login brings the customer's own settings. A restart before it is stored would lose it, and so with each further one. */
const loginSettled = () => when(() => !session.isEntering)

/** Applies the patch that the server offers and restarts the app. Any failure leaves the app unchanged. */
export class PatchApplier {
  /** One download at a time. */
  inProgress = false
  /** From 0 to 1. */
  progress = 0
  /** Bytes. */
  totalSize = 0

  constructor(private module = patches) {
    makeAutoObservable<this, 'module'>(this, { module: false }, { autoBind: true })
  }

  /** Does nothing when this build can't verify a patch, or when the URL is not on the operator's host. */
  async applyPatch(url: string, version: string): Promise<void> {
    await loginSettled()
    const { loader, publicKey } = this.module
    if (!url || this.inProgress) return
    if (!loader || !this.module.canApply(url, domainStore.domain))
      return devWarn('This build applies no patches; the app goes on as it is')

    Object.assign(this, { inProgress: true, progress: 0, totalSize: 0 })
    const watch = setInterval(this.readProgress, progressPause)
    try {
      await loader.applyPatch(url, publicKey)
      // Before the restart: an unstored version would be downloaded again at every start.
      await storage.setItem(patchVersionKey, version)
      loader.loadBundle()
    } catch (error) {
      devWarn('The patch was not applied', error)
    } finally {
      clearInterval(watch)
      runInAction(() => (this.inProgress = false))
    }
  }

  /** Reverts to the bundle that the app shipped with. */
  async deletePatch(): Promise<void> {
    await loginSettled()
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
