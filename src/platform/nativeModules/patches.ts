import { NativeModules } from 'react-native'
import { buildSettings } from '@/brand/buildSettings'
import { hostOf } from '@/platform/url'

interface PatchModule {
  /** Downloads the archive, verifies its signature and installs it. Rejects on any failure. */
  applyPatch(url: string, publicKey: string): Promise<void>
  deletePatch(): Promise<void>
  /** Reloads the JS bundle: the installed patch, or else the one that the app shipped with. */
  loadBundle(): void
  getDownloadProgress(): Promise<{ downloadedSize: number; totalSize: number }>
}

/** The native shell's loader. The web has none, as a reload gets the newest app. */
const loader = NativeModules.PatchModule as PatchModule | undefined

/** A patch is downloaded code: accepted only from the operator's own host, over HTTPS and signed. */
export const patches = {
  loader,
  publicKey: buildSettings.patchPublicKey,
  canApply(url: string, operatorHost: string): boolean {
    return Boolean(this.loader && this.publicKey) && url.startsWith('https://') && hostOf(url) === operatorHost
  },
}
