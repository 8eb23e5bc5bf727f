import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Linking } from 'react-native'
import { appConstants } from '@/base/appConstants'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { domainStore } from '@/config/domainStore'
import { readStored } from '@/config/readStored'
import { path } from '@/core/url'
import { isLatestApp, type LatestApp } from '@/net/replies/segment'
import { fetchSegment } from '@/net/segmentStore'
import { device } from '@/platform/device'
import { devWarn } from '@/platform/devWarn'
import { showAlert } from '@/ui/overlays/showAlert'
import { patchApplier, patchVersionKey } from './patchApplier'

const installed = `${device.appVersion}.${device.buildNumber}`

/** Browsers always load the newest app, so they are never prompted. */
const platform = device.isIos ? 'ios' : device.isAndroid ? 'android' : undefined

async function fetchVersions() {
  const { settings } = await fetchSegment()
  return { settings, patch: await readStored(patchVersionKey) }
}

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
  private timer: ReturnType<typeof setInterval> | undefined = undefined
  private readonly latest = new Resource(fetchVersions, { isPublic: true, onValue: (versions) => this.take(versions) })

  constructor(
    private os: 'ios' | 'android' | undefined = platform,
    readonly appVersion = installed,
    private patcher = patchApplier,
  ) {
    makeAutoObservable<this, 'os' | 'patcher' | 'timer'>(
      this,
      { os: false, patcher: false, timer: false, appVersion: false, settings: observableRef },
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

  /** Runs at start-up, on every return to the foreground, and periodically. */
  async check(): Promise<void> {
    if (this.os) await this.latest.load()
  }

  /** Restarts the timer of the next check. */
  restart(): void {
    clearInterval(this.timer)
    this.timer = undefined
    void this.check()
  }

  openStore(): void {
    Linking.openURL(this.storeUrl).catch((error: unknown) => devWarn('The latest version could not be opened', error))
  }

  private take({ settings, patch }: Awaited<ReturnType<typeof fetchVersions>>): void {
    if (!settings) return
    const { iosLatestApp, androidLatestApp } = settings.mobileAppSettings ?? {}
    const latest = this.os === 'ios' ? iosLatestApp : androidLatestApp
    // Unreadable settings must neither lock the app behind a prompt nor delete its patch.
    if (!isLatestApp(latest)) return
    this.settings = latest
    this.currentPatchVersion = patch
    this.follow()
  }

  private follow(): void {
    const { patchVersion } = this.settings ?? {}
    if (this.currentPatchVersion && !patchVersion) void this.patcher.deletePatch()
    if (this.isUpToDate || this.alertShowed) {
      if (patchVersion) void this.patcher.applyPatch(this.patchUrl, patchVersion)
      this.timer ??= setInterval(() => !this.alertShowed && void this.check(), appConstants.FIVE_MINUTES)
    } else this.askForUpdate()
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
      { text: 'Download', onPress: download },
    ])
  }
}

export const appUpdateStore = new AppUpdateStore()
