import { makeAutoObservable, observableRef } from 'mobx'
import { openOutside } from '@/platform/links/openOutside'
import { concludeAtUrl } from './concludeAtUrl'
import { GatewayPage, type GatewayPageOptions } from './GatewayPage'
import { opensOutside } from './pageParts'
import { paymentPageStore } from './paymentPageStore'

/** Holds the gateway page that a screen has opened, until the server has said how it ended. */
export class PageHost {
  page: GatewayPage | undefined = undefined
  /** False once the customer has left the screen, which a late reply must not cover with a page. */
  isShown = false

  constructor() {
    makeAutoObservable(this, { page: observableRef }, { autoBind: true })
  }

  /** The page has closed, and the server is asked how it ended. */
  get isConcluding(): boolean {
    return this.page !== undefined && this.page !== paymentPageStore.page
  }

  mount(): void {
    this.isShown = true
  }

  /** The callbacks run unless the customer has left the screen by then. */
  open(options: GatewayPageOptions): void {
    const page = new GatewayPage({
      ...options,
      close: () => this.hide(page) && options.close?.(),
      onEnd: (...end) => this.remove(page) && options.payment.isCurrent() && options.onEnd?.(...end),
    })
    if (this.isShown && opensOutside(page.link)) {
      openOutside(page.link)
      options.payment.release()
      options.close?.()
      return options.onEnd?.(false, false)
    }
    if (this.isShown) this.page = paymentPageStore.page = page
    // A payment with a saved card is over at once: its link is the return URL itself.
    if (!concludeAtUrl(page.link, page) && !(this.isShown && (page.html || page.link))) void page.conclude()
  }

  /** The customer may have paid on a page that is still open, and is told all the same. */
  dispose(): void {
    this.isShown = false
    const { page } = this
    if (page && this.remove(page)) void page.conclude()
  }

  private hide(page: GatewayPage): boolean {
    if (paymentPageStore.page === page) paymentPageStore.page = undefined
    return this.page === page
  }

  private remove(page: GatewayPage): boolean {
    if (!this.hide(page)) return false
    this.page = undefined
    return true
  }
}
