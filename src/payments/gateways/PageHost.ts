import { makeAutoObservable, observableRef } from 'mobx'
import { concludeAtUrl } from './concludeAtUrl'
import { GatewayPage, type GatewayPageOptions } from './GatewayPage'

/** Holds the gateway page that a screen shows. */
export class PageHost {
  page: GatewayPage | undefined = undefined

  constructor() {
    makeAutoObservable(this, { page: observableRef }, { autoBind: true })
  }

  /** `close` runs when the page ends, unless the customer has left the screen by then. */
  open(options: GatewayPageOptions): void {
    const page = new GatewayPage({ ...options, close: () => this.remove(page) && options.close() })
    this.page = page
    // A payment with a saved card is over at once: its link is the return URL itself.
    if (!page.html && !page.link) void page.conclude()
    else concludeAtUrl(page.link, page)
  }

  /** The screen is left while its page is open. The customer may have paid, and is still told. */
  abandon(): void {
    const { page } = this
    this.page = undefined
    void page?.conclude()
  }

  private remove(page: GatewayPage): boolean {
    if (this.page !== page) return false
    this.page = undefined
    return true
  }
}
