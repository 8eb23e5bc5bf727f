import { makeAutoObservable } from 'mobx'
import { videoState } from '@/cms/widgets/video/videoState'
import { saferGamblingApi } from '@/net/requests/saferGambling'
import { devWarn } from '@/platform/devWarn'
import { loginStore } from '@/session/login/loginStore'

/** How long the page and its video may take before the customer is offered a way out. */
const loadTimeout = 8000

export class ResponsibleGamingVideoModalPM {
  private isOverdue = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** A video that can't be played must not lock the customer in. The server asks for it again at the next login. */
  get canPostpone(): boolean {
    const status = videoState.status
    return !loginStore.videoWatched && (status === 'failed' || (status === 'loading' && this.isOverdue))
  }

  mount() {
    // Until the page has loaded, both still describe the last video that was shown.
    videoState.restart()
    const timer = setTimeout(this.markOverdue, loadTimeout)
    return () => clearTimeout(timer)
  }

  onClose(): void {
    if (!loginStore.videoWatched) return
    saferGamblingApi.logRgVideoWatched().catch((error: unknown) => devWarn('The video was not reported', error))
    loginStore.videoModalVisible = false
  }

  onPostpone(): void {
    loginStore.videoModalVisible = false
  }

  private markOverdue(): void {
    this.isOverdue = true
  }
}
