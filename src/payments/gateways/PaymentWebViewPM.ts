/*
 * Decides what the web view loads for one gateway page and what its events lead to. The source and
 * the options come from the page's link, HTML and payment code. Messages go to the page's handler,
 * and navigations can end the visit through concludeAtUrl.
 */
import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { device } from '@/platform/device'
import { openOutside } from '@/platform/links/openOutside'
import { httpScheme } from '@/platform/url'
import type { WebViewSource } from '@/ui/webView/webViewTypes'
import { APPLE_PAY, applePayUrl } from './applePay'
import { concludeAtUrl } from './concludeAtUrl'
import type { GatewayPage } from './GatewayPage'
import { opensOutside } from './pageParts'

/** One for each page. */
export class PaymentWebViewPM {
  /**
   * Not reset after an error, so the close button then stays, even on Android with the feature
   * off.
   */
  private hasFailed = false
  private readonly page: GatewayPage

  constructor({ page }: { page: GatewayPage }) {
    this.page = page
    // The view passes methods such as `pm.onClose` as bare functions, which need autoBind to keep
    // `this`.
    makeAutoObservable<this, 'page'>(this, { page: false }, { autoBind: true })
  }

  /**
   * GatewayPage leaves the link empty when it has HTML, so testing the link first tells the two
   * apart.
   */
  get source(): WebViewSource {
    const { link, html } = this.page
    if (link) return { url: link }
    if (device.isIos && this.code === APPLE_PAY) return { html, baseUrl: applePayUrl(), loadsBaseUrl: true }
    const { webDomain } = domainStore
    return { html, baseUrl: `${httpScheme(webDomain)}://${webDomain}`, webHost: buildSettings.checkoutHost }
  }

  /**
   * Upper case lets 'interac_e_transfer' match the constant below.
   */
  private get code(): string | undefined {
    return this.page.options.paymentCode?.toUpperCase()
  }

  /** A provider's page need not offer a way out, and only Android is sure to have a back key. */
  get hasCloseButton(): boolean {
    return !device.isAndroid || this.hasFailed || Globals.Features('account.deposit.enableCloseButton') === true
  }

  get phoneOptions() {
    return {
      scrollEnabled: true,
      // iOS loads such a window in place of the payment's page, which is lost. Android leaves the app for the browser.
      javaScriptCanOpenWindowsAutomatically: false,
      setSupportMultipleWindows: this.code !== 'INTERAC_E_TRANSFER',
    }
  }

  onError(): void {
    this.hasFailed = true
  }

  onClose(): void {
    void this.page.conclude()
  }

  /**
   * A page opened by its link has no gateway, so its messages are dropped. A known code does
   * nothing if the handler lacks that method, while an unknown one ends the visit.
   */
  async onMessage(text: string): Promise<void> {
    const { page } = this
    const { gateway } = page
    const message = parseJson(text)
    if (!gateway || !is.record(message) || !is.text(message.code)) return
    const { code, data, error } = message
    if (code === 'CLOSE') await gateway.onClose?.(data, page)
    else if (code === 'PAYMENT_SUCCESS') await gateway.onSuccess?.(data, page)
    else if (code === 'PAYMENT_ERROR') await gateway.onError?.(is.text(error) ? error : '', page, data)
    else await page.conclude()
  }

  /**
   * An address that opens outside is tested first and leaves this page open.
   */
  onNavigation(url: string): 'load' | 'stop' {
    if (opensOutside(url)) openOutside(url)
    else if (!concludeAtUrl(url, this.page)) return 'load'
    return 'stop'
  }
}
