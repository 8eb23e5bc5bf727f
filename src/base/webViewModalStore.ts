import { makeAutoObservable } from 'mobx'
import { Hook } from './hook'

interface WebPage {
  url?: string
  /** The page is opened with the customer's session. */
  injectCookies?: boolean
}

/**
 * The modal for the operator's web pages, and the signal for pages that were suspended in the background. No view shows
 * it yet: pages open through `ui/webView`.
 */
class WebViewModalStore {
  webviewModalShown = false
  webviewUrl = ''
  webviewCookies = false
  /** The page was reloaded after the session was injected. */
  hasReloadedAfterInject = false
  private fromSleep = new Hook('app reopened')

  constructor() {
    makeAutoObservable<this, 'fromSleep'>(this, { fromSleep: false }, { autoBind: true })
  }

  emitAppFromSleep(): void {
    void this.fromSleep.run()
  }

  onAppFromSleep(callback: () => void): () => void {
    return this.fromSleep.add(callback)
  }

  setHasReloadedAfterInject(value = false): void {
    this.hasReloadedAfterInject = value
  }

  toggleWebviewModal(shown = !this.webviewModalShown): void {
    this.hasReloadedAfterInject = false
    this.webviewModalShown = shown
  }

  showWebviewModal(): void {
    this.toggleWebviewModal(true)
  }

  closeWebviewModal(): void {
    this.toggleWebviewModal(false)
  }

  triggerWebviewStateUpdate({ url = '', injectCookies = false }: WebPage = {}): void {
    this.webviewUrl = url
    this.webviewCookies = injectCookies
  }

  openWebviewAndNavigate(page: WebPage = {}): void {
    this.triggerWebviewStateUpdate(page)
    this.webviewModalShown = true
  }
}

export const webViewModalStore = new WebViewModalStore()
