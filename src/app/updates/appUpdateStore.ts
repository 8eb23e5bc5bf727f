import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Linking } from 'react-native'
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { readStored } from '@/config/readStored'
import { path } from '@/core/url'
import type { LatestApp, SegmentSettings } from '@/net/replies/segment'
import { device } from '@/platform/device'
import { devWarn } from '@/platform/devWarn'
import { showAlert } from '@/ui/overlays/showAlert'
import { patchApplier, patchVersionKey } from './patchApplier'

const installed = `${device.appVersion}.${device.buildNumber}`

/** Browsers always load the newest app, so they are never prompted. */
const platform = device.isIos ? 'ios' : device.isAndroid ? 'android' : undefined

/** Checks whether this app version is still the one that the server requires. */
export class AppUpdateStore {
  /** The server's latest settings for this platform's app. */
  settings: LatestApp | undefined = undefined
  /** The update prompt was shown and not acted on yet. */
  alertShowed = false
  /** The update modal, for brands that have one. It stays for the life of the process. */
  updateModalVisible = false
  /** Empty when no patch is installed. */
  currentPatchVersion = ''

  constructor(
    private os: 'ios' | 'android' | undefined = platform,
    readonly appVersion = installed,
    private patcher = patchApplier,
  ) {
    makeAutoObservable<this, 'os' | 'patcher'>(
      this,
      { os: false, patcher: false, appVersion: false, settings: observableRef },
      { autoBind: true },
    )
  }

  /** Only a version that the server enforces counts, and any other is out of date. */
  get isUpToDate(): boolean {
    const { isMandatory, appVersion } = this.settings ?? {}
    return !isMandatory || !appVersion || appVersion === this.appVersion
  }

  /** Empty when there is none to install. */
  get patchUrl(): string {
    const version = this.settings?.patchVersion
    if (!version || version === this.currentPatchVersion || !this.os) return ''
    return domainStore.baseUrl + path`/${this.os}patches/${domainStore.config.name}-${this.os}-patch-${version}.zip`
  }

  /** Where to get the newest version. */
  get storeUrl(): string {
    const address = this.os ? Globals.Features(`appLinks.${this.os}`) : ''
    return address.replace('{VERSION}', () => path`${this.settings?.appVersion ?? ''}`)
  }

  async take({ mobileAppSettings }: SegmentSettings): Promise<void> {
    const latest = mobileAppSettings && mobileAppSettings[this.os === 'ios' ? 'iosLatestApp' : 'androidLatestApp']
    if (!this.os || latest === null) return
    const patch = await readStored(patchVersionKey)
    runInAction(() => Object.assign(this, { settings: latest, currentPatchVersion: patch }))
    this.follow()
  }

  openStore(): void {
    Linking.openURL(this.storeUrl).catch((error: unknown) => devWarn('The latest version could not be opened', error))
  }

  /** Runs when the settings arrive, and on every return to the foreground. */
  follow(): void {
    const { patchVersion } = this.settings ?? {}
    if (this.currentPatchVersion && !patchVersion) void this.patcher.deletePatch()
    if (!this.isUpToDate && !this.alertShowed) this.askForUpdate()
    else if (patchVersion) void this.patcher.applyPatch(this.patchUrl, patchVersion)
  }

  private askForUpdate(): void {
    this.alertShowed = true
    if (Globals.Features('updateAvailableModalV2')) {
      this.updateModalVisible = true
      return
    }
    const download = () => {
      runInAction(() => (this.alertShowed = false))
      this.openStore()
    }
    showAlert('There is a new update!', 'Click download to get the latest version.', [
      { text: 'Download', onPress: download, outlastsSession: true },
    ])
  }
}

export const appUpdateStore = new AppUpdateStore()
