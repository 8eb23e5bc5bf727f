import type { Phone } from './Phone'
import type { WebViewBrowser } from './WebViewBrowser'

type Name = string | RegExp

/** The customer's hands in the topmost web view, inner frames included. Every step waits, as those of `Phone` do. */
export class WebViewDriver {
  constructor(private phone: Phone) {}

  get url(): string | undefined {
    return this.browser?.url
  }

  see(text: Name): Promise<HTMLElement> {
    return this.waitFor((browser) => browser.text(text), `"${text}"`)
  }

  async press(name: Name, role = 'button'): Promise<void> {
    const control = await this.waitFor((browser) => browser.control(name, role), `the ${role} ${name}`)
    this.phone.load.press()
    this.view?.props.onTouchStart?.()
    control.click()
  }

  /** Also chooses an option of a `select` by its value. */
  async fill(label: Name, value: string): Promise<void> {
    const field = await this.waitFor((browser) => browser.field(label), `the field ${label}`)
    const { Event } = field.ownerDocument.defaultView!
    Object.assign(field, { value })
    for (const type of ['input', 'change']) field.dispatchEvent(new Event(type, { bubbles: true }))
  }

  private get view() {
    return this.phone.top.queryAllByTestId('web-view').at(-1)
  }

  private get browser(): WebViewBrowser | undefined {
    return this.view?.props.browser
  }

  private waitFor(find: (browser: WebViewBrowser) => HTMLElement | undefined, what: string): Promise<HTMLElement> {
    return this.phone.until(() => this.browser && find(this.browser), `${what} in the web view`)
  }
}
