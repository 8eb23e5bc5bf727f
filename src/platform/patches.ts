import { NativeModules } from 'react-native'
import { buildSettings } from '@/brand/buildSettings'
import { hostOf } from './url'

interface PatchModule {
  /** Downloads the archive, checks its signature with the key, and installs it. Rejects when anything is wrong. */
  applyPatch(url: string, publicKey: string): Promise<void>
  deletePatch(): Promise<void>
  /** Starts the script anew: from the installed patch, or without one from what the app was shipped with. */
  loadBundle(): void
  getDownloadProgress(): Promise<{ downloadedSize: number; totalSize: number }>
}

/** The loader of the native shell. Browsers have none: there a reload brings the newest app. */
const loader = NativeModules.PatchModule as PatchModule | undefined

/** A patch is code from outside. It is taken from the operator's own host, encrypted, and only with a signature. */
export const patches = {
  loader,
  publicKey: buildSettings.patchPublicKey,
  canApply(url: string, operatorHost: string): boolean {
    return Boolean(this.loader && this.publicKey) && url.startsWith('https://') && hostOf(url) === operatorHost
  },
}
