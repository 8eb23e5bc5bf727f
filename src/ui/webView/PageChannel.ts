import { deepLinkHandler } from '@/base/deepLinkHandler'
import { appSchemes } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { pageBridgeScript, scriptLiteral, type BridgeMessage } from '@/core/wire/pageBridge'
import { activity } from '@/platform/input/activity'
import { openOutside } from '@/platform/links/openOutside'
import { hostOf } from '@/platform/url'
import type { PageFrameProps, WebViewSource } from './webViewTypes'

type Handlers = Pick<PageFrameProps, 'onMessage' | 'onNavigate' | 'onAnswer' | 'onError'>

function parseUrl(url: string | undefined): URL | undefined {
  try {
    return new URL(url ?? '')
  } catch {
    return undefined
  }
}

function parseBridgeMessage(data: unknown): BridgeMessage | undefined {
  let value = data
  try {
    if (typeof data === 'string') value = JSON.parse(data)
  } catch {
    return undefined
  }
  if (typeof value !== 'object' || value === null || !('appBridge' in value)) return undefined
  const { appBridge: kind, url, data: text, isOn, name, type } = value as Record<string, unknown>
  const isValid =
    kind === 'input' ||
    kind === 'failed' ||
    ((kind === 'ready' || kind === 'navigate') && typeof url === 'string') ||
    (kind === 'message' && typeof text === 'string') ||
    (kind === 'fullscreen' && typeof isOn === 'boolean') ||
    (kind === 'file' && [url, name, type, text ?? ''].every((each) => typeof each === 'string'))
  return isValid ? (value as BridgeMessage) : undefined
}

/** Where a frame inside a page may lead: payments, identity checks and games return there. */
const isOperators = (url: string) => domainStore.isWebsiteUrl(url) || appSchemes.includes(parseUrl(url)?.protocol ?? '')

/** Decides, for one load of a source, which page is believed and where it may go. The same on every platform. */
export class PageChannel {
  /** An HTML source has no origin, and identifies itself with the mark. */
  readonly mark: string | undefined
  private firstOrigin: string | undefined
  private currentUrl: string | undefined
  /** Of the pages that the frame has shown. On phones, the frames inside them can post to the app too. */
  private readonly shownOrigins = new Set<string | undefined>()

  constructor(
    private readonly source: WebViewSource,
    randomMark: string,
    private handlers: Handlers,
  ) {
    const start = parseUrl('url' in source ? source.url : source.baseUrl)
    this.currentUrl = start?.href
    if ('html' in source) this.mark = randomMark
  }

  /** Of a URL source's own page, whose server may redirect to another host. */
  get origin(): string | undefined {
    return 'url' in this.source ? (this.firstOrigin ?? parseUrl(this.source.url)?.origin) : undefined
  }

  /** Takes the URL of each page that the frame shows. The first is the source's own. */
  pageLoaded(url: string): void {
    const origin = parseUrl(url)?.origin
    this.firstOrigin ??= origin
    this.shownOrigins.add(origin)
  }

  setHandlers(handlers: Handlers): void {
    this.handlers = handlers
  }

  /** The source's HTML with the first script, the bridge and the injected script before its own content. */
  html(injectedScript = '', appOrigin?: string, firstScript = ''): string {
    if ('url' in this.source) return ''
    const trustsParent = appOrigin && `(origin) => origin === ${scriptLiteral(appOrigin)}`
    const injected = `addEventListener('DOMContentLoaded', () => {\n${injectedScript}\n})`
    const script = (firstScript + pageBridgeScript({ mark: this.mark, trustsParent }) + injected).replace(
      /<\/(script)/gi,
      '<\\/$1',
    )
    // A frame made from HTML has no URL of its own for relative ones, such as a video's.
    const base = appOrigin ? `<base href="${(this.currentUrl ?? appOrigin).replaceAll('"', '%22')}">` : ''
    return this.source.html.replace(
      /^\s*(<!doctype[^>]*>)?/i,
      (doctype) => `${doctype}${base}<script>${script}</script>`,
    )
  }

  /** Handles what a page sent. Returns a bridge message, of which the frame has its own share to handle. */
  receive(data: unknown, senderUrl: string): (BridgeMessage & { isOwnPage: boolean }) | undefined {
    const message = parseBridgeMessage(data)
    const sender = parseUrl(senderUrl)?.origin
    const isOwnPage = this.mark ? message?.mark === this.mark : this.origin !== undefined && sender === this.origin
    if (!message) {
      // A provider's page that posts without the bridge.
      if (isOwnPage && data !== undefined)
        this.handlers.onMessage?.(typeof data === 'string' ? data : JSON.stringify(data))
      return undefined
    }
    const leadsTo = message.appBridge === 'navigate' ? message : undefined
    const isFromFrame = leadsTo?.isRelayed || (!isOwnPage && !this.shownOrigins.has(sender))
    if (isFromFrame && !(leadsTo && isOperators(leadsTo.url))) return undefined
    if (message.appBridge === 'message' && isOwnPage) this.handlers.onMessage?.(message.data)
    if (message.appBridge === 'failed' && isOwnPage) this.handlers.onError()
    if (message.appBridge === 'input') activity.report()
    if (message.appBridge === 'ready') this.handlers.onAnswer()
    return { ...message, isOwnPage }
  }

  /** Whether the frame may load the URL. Platforms report one navigation several times; `onNavigate` is called once. */
  allows(url: string): boolean {
    const target = parseUrl(url)
    if (!target) return false
    if (target.protocol === 'about:' || target.href === this.currentUrl) return true
    if (this.handlers.onNavigate?.(target.href) === 'stop') return false
    if (hostOf(target.href)) {
      this.currentUrl = target.href
      this.shownOrigins.add(target.origin)
      return true
    }
    if (appSchemes.includes(target.protocol)) deepLinkHandler.handleOpenURL(target.href)
    else if (target.protocol !== 'http:') openOutside(target.href)
    return false
  }
}
