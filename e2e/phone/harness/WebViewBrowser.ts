// Runs in Node's own realm (see environment.js), so it keeps the built-ins that the app's realm loses.
import { queryAllByLabelText, queryAllByRole, queryAllByText } from '@testing-library/dom'
import { CookieJar, JSDOM, ResourceLoader, VirtualConsole, type DOMWindow, type FetchOptions } from 'jsdom'

type Name = string | RegExp

/** The native events of a web view. */
interface BrowserEvents {
  shouldLoad(url: string): boolean
  onLoadStart(url: string): void
  /** Before the page's own scripts. */
  onDocumentStart(): void
  onLoad(url: string): void
  onHttpError(statusCode: number): void
  /** A file comes in place of a page. */
  onDownload(url: string): void
  onError(): void
  onMessage(data: string, url: string): void
  /** An error that the page's own scripts have thrown. */
  onScriptError(text: string): void
  grantsCamera(): boolean
}

interface BrowserOptions {
  /** Without cookies of its own. */
  isPrivate?: boolean | undefined
  keepsStorage?: boolean
}

const matcher = (name: Name) => (text: string) => (typeof name === 'string' ? text === name : name.test(text))

/** What the device keeps of all web views that are not private. */
const keptCookies = new CookieJar()
/** By origin: what pages have stored on the device. */
const keptStorage = new Map<string, [string, string][]>()

export function clearWebStorage(): void {
  keptStorage.clear()
  keptCookies.removeAllCookiesSync()
}

/** The engine behind the web view's double: it loads pages from the sandbox into jsdom and runs their scripts. */
export class WebViewBrowser {
  private window: DOMWindow | undefined
  private navigation = new AbortController()
  /** The form that an inner frame's next load has to post. */
  private framePosts = new WeakMap<Element, RequestInit | undefined>()

  constructor(
    private events: BrowserEvents,
    private options: BrowserOptions = {},
  ) {}

  get url(): string | undefined {
    return this.window?.location.href
  }

  async load(url: string, request?: RequestInit): Promise<void> {
    if (!this.events.shouldLoad(url)) return
    this.stop()
    const { signal } = this.navigation
    this.events.onLoadStart(url)
    try {
      const reply = await fetch(url, { ...request, signal, redirect: 'manual' })
      const next = reply.headers.get('location')
      if (next) return await this.load(new URL(next, url).href)
      if (reply.headers.get('content-disposition')?.startsWith('attachment')) return this.events.onDownload(url)
      const html = await reply.text()
      if (reply.status >= 400) this.events.onHttpError(reply.status)
      // Not from a promise's callback: jsdom would miss the load of what a script writes into the page later.
      setImmediate(() => signal.aborted || this.show(html, url))
    } catch {
      if (!signal.aborted) this.events.onError()
    }
  }

  show(html: string, url = 'about:blank'): void {
    this.leavePage()
    const virtualConsole = new VirtualConsole().on('jsdomError', (error) => {
      if ('type' in error && error.type === 'unhandled exception') this.events.onScriptError(error.message)
    })
    new JSDOM(html, {
      url,
      virtualConsole,
      runScripts: 'dangerously',
      pretendToBeVisual: true,
      cookieJar: this.options.isPrivate ? undefined : keptCookies,
      resources: Object.assign(new ResourceLoader(), { fetch: this.loadResource }),
      beforeParse: (window) => {
        this.window = window
        this.equip(window, (target, request) => void this.load(target, request))
        window.postMessage = (data: unknown) => deliver(window, data, window)
        window.ReactNativeWebView = {
          postMessage: (data: string) => setImmediate(this.events.onMessage, data, url),
        }
        const kept = this.options.keepsStorage ? keptStorage.get(window.location.origin) : undefined
        for (const [key, value] of kept ?? []) window.localStorage.setItem(key, value)
        this.addCamera(window)
        this.events.onDocumentStart()
        window.addEventListener('load', () => setImmediate(() => isOpen(window) && this.events.onLoad(url)))
      },
    })
  }

  run(script: string): void {
    this.window?.eval(script)
  }

  stop(): void {
    this.navigation.abort()
    this.navigation = new AbortController()
  }

  close(): void {
    this.stop()
    this.leavePage()
    this.window = undefined
  }

  private leavePage(): void {
    if (this.options.keepsStorage && this.url?.startsWith('http'))
      keptStorage.set(this.window!.location.origin, Object.entries(this.window!.localStorage))
    this.window?.close()
  }

  private addCamera(window: DOMWindow): void {
    const { grantsCamera } = this.events
    window.MediaDevices = class {
      async getUserMedia() {
        if (!grantsCamera()) throw new window.DOMException('', 'NotAllowedError')
      }
    }
    Object.defineProperty(window.navigator, 'mediaDevices', { value: new window.MediaDevices() })
  }

  control(name: Name, role: string): HTMLElement | undefined {
    return this.query((body) =>
      queryAllByRole(body, role, { name: matcher(name) }).filter((it) => !it.matches(':disabled')),
    )
  }

  field(label: Name): HTMLElement | undefined {
    return this.query((body) => queryAllByLabelText(body, matcher(label)))
  }

  text(text: Name): HTMLElement | undefined {
    return this.query((body) => queryAllByText(body, matcher(text)))
  }

  /** In the page and in its frames. */
  private query(find: (body: HTMLElement) => HTMLElement[], document = this.window?.document): HTMLElement | undefined {
    if (!document?.body) return undefined
    const frames = [...document.querySelectorAll('iframe')].flatMap(({ contentDocument }) => contentDocument ?? [])
    return find(document.body)[0] ?? frames.map((frame) => this.query(find, frame)).find(Boolean)
  }

  private loadResource = (url: string, { element }: FetchOptions) => {
    if (element?.localName === 'iframe') this.equipFrame(element as HTMLIFrameElement)
    const request = element && this.framePosts.get(element)
    const content = fetch(url, request).then(async (reply) => Buffer.from(await reply.arrayBuffer()))
    const owner = element!.ownerDocument.defaultView as unknown as DOMWindow
    return Object.assign(whileOpen(owner, content), { abort() {} })
  }

  /** jsdom's messages have neither source nor origin, so a frame gets a parent that knows who is posting. */
  private equipFrame(frame: HTMLIFrameElement): void {
    const child = frame.contentWindow as unknown as DOMWindow
    const owner = frame.ownerDocument.defaultView as unknown as DOMWindow
    const parent = { location: owner.location, postMessage: (data: unknown) => deliver(owner, data, child) }
    Object.defineProperty(child, 'parent', { value: parent })
    child.postMessage = (data: unknown) => deliver(child, data, parent)
    // Devices hand it to every frame, if by another name on iOS.
    child.ReactNativeWebView = {
      postMessage: (data: string) => setImmediate(this.events.onMessage, data, child.location.href),
    }
    this.equip(child, (url, request) => this.loadFrame(frame, url, request))
  }

  private loadFrame(frame: HTMLIFrameElement, url: string, request?: RequestInit): void {
    this.framePosts.set(frame, request)
    frame.src = url
  }

  /** Adds what jsdom leaves out: navigation, forms and `fetch`. */
  private equip(window: DOMWindow, navigate: (url: string, request?: RequestInit) => void): void {
    const navigateSoon = (url: string, request?: RequestInit) =>
      setImmediate(() => isOpen(window) && navigate(url, request))
    const location = internalsOf(window.location)
    const navigateWithinPage = location._locationObjectNavigate.bind(location)
    location._locationObjectNavigate = (record: unknown, options: unknown) => {
      const url = serializeUrl(record)
      if (url.includes('#') && url.split('#')[0] === window.location.href.split('#')[0])
        navigateWithinPage(record, options)
      else navigateSoon(url)
    }

    const submit = (form: HTMLFormElement, submitter?: HTMLElement | null) => {
      const body = new URLSearchParams([...new window.FormData(form, submitter)] as [string, string][])
      const url = new URL(submitter?.getAttribute('formaction') ?? form.getAttribute('action') ?? '', form.baseURI)
      const request = form.method === 'post' ? { method: 'POST', body } : undefined
      if (!request) url.search = String(body)
      const frame = [...window.document.querySelectorAll('iframe')].find(({ name }) => name && name === form.target)
      if (frame) this.loadFrame(frame, url.href, request)
      else navigateSoon(url.href, request)
    }
    window.HTMLFormElement.prototype.submit = function () {
      submit(this)
    }
    window.addEventListener('submit', (event) => {
      if (event.defaultPrevented) return
      event.preventDefault()
      submit(event.target as HTMLFormElement, event.submitter)
    })

    window.fetch = async (url, request) => {
      const body =
        request?.body instanceof window.URLSearchParams ? new URLSearchParams(String(request.body)) : request?.body
      const reply = await whileOpen(window, fetch(new URL(String(url), window.location.href), { ...request, body }))
      const copy = reply.clone()
      const text = await whileOpen(window, reply.text())
      return Object.assign(copy, { text: async () => text, json: async () => JSON.parse(text) })
    }
  }
}

/** A closed jsdom window has no document. */
const isOpen = (window: DOMWindow) => Boolean(window.document)

/** Never settles once the page has closed. A browser ends the page's scripts then; jsdom would let them go on. */
const whileOpen = <Result>(window: DOMWindow, work: Promise<Result>): Promise<Result> =>
  work.finally(() => (isOpen(window) ? undefined : new Promise(() => {})))

function deliver(target: DOMWindow, data: unknown, source: Pick<DOMWindow, 'location'>): void {
  const event = new target.MessageEvent('message', { data, origin: source.location.origin })
  Object.defineProperty(event, 'source', { value: source })
  target.setTimeout(() => target.dispatchEvent(event))
}

// jsdom has no public way to hear of a navigation.
const internalsOf = require('jsdom/lib/jsdom/living/generated/utils').implForWrapper
const serializeUrl: (record: unknown) => string = require(
  require.resolve('whatwg-url', { paths: [require.resolve('jsdom')] }),
).serializeURL
