import { makeAutoObservable } from 'mobx'
import { devWarn } from '@/platform/devWarn'
import { dynamicLinks, type DynamicLink } from '@/platform/dynamicLinks'
import { startLink, watchLinks } from '@/platform/links'
import { debounce } from './debounce'
import { Globals } from './Globals'
import { Hook } from './hook'
import { getParamsFromDeepLink, webToAppRoute } from './webToAppRoute'

/**
 * The customer comes back from an outside page that has checked who they are. Anybody can make such a link, so what it
 * says is only a hint to ask the operator how the check went.
 */
export const onIdentityCheckReturn = new Hook<[link: string]>('return from an identity check')

const identityPages = /autodoc|idcomply/
const linkPause = 2000
const dynamicLinkPause = 500

/** Links that reach the app from outside, sorted by what they are for. */
export class DeepLinkHandler {
  /** The last dynamic link. The same one is not followed twice. */
  lastLink = ''
  /** What the return link of the identity check's window says. Whoever has used it sets it back to nothing. */
  params: Record<string, string> | undefined = undefined
  private isListening = false
  private open: (ready: unknown) => void = () => {}
  private readonly isReady = new Promise<unknown>((resolve) => (this.open = resolve))

  constructor() {
    makeAutoObservable<this, 'isListening' | 'open' | 'isReady'>(
      this,
      { isListening: false, open: false, isReady: false, later: false },
      { autoBind: true },
    )
  }

  /** What outside services bring waits for a frame to show it, and for the session, as it may need the account. */
  later =
    <Link>(follow: (link: Link) => void) =>
    (link: Link): void =>
      void this.isReady.then(() => follow(link))

  /** Listens for the rest of the process. `ready` resolves when links can be followed. */
  addLinkings(ready: Promise<unknown> = Promise.resolve()): void {
    if (this.isListening) return
    this.isListening = true
    this.open(ready)
    const { later } = this

    watchLinks(later(debounce(this.handleOpenURL, linkPause, { leading: true })))
    startLink().then(
      later((link) => link && this.handleOpenURL(link)),
      (error: unknown) => devWarn('The link that started the app is lost', error),
    )
    const handleDynamicLink = later(debounce(this.handleDynamicLink, dynamicLinkPause))
    dynamicLinks.service.onLink(handleDynamicLink)
    dynamicLinks.service
      .startLink()
      .then(handleDynamicLink, (error: unknown) => devWarn('The dynamic link that started the app is lost', error))
  }

  handleOpenURL(link: string): void {
    if (link.includes('onelink')) return // the attribution service brings these itself
    const address = parse(link)
    if (!address) return devWarn('A link from outside that can not be read was dropped')

    const { searchParams } = address
    const isIdentityCheck =
      identityPages.test(link) || (Globals.Features('american') === true && searchParams.has('token'))
    if (isIdentityCheck) void onIdentityCheckReturn.run(link)
    else if (searchParams.has('hlx_kyc')) {
      this.params = getParamsFromDeepLink(link)
      void onIdentityCheckReturn.run(link)
    } else webToAppRoute(pathOf(address))
  }

  handleDynamicLink(link: DynamicLink | null): void {
    const url = link?.url ?? ''
    if (!url || url === this.lastLink) return
    this.lastLink = url
    this.handleOpenURL(url)
  }

  forgetLastLink(): void {
    this.lastLink = ''
  }
}

function parse(link: string): URL | undefined {
  try {
    return new URL(link)
  } catch {
    return undefined
  }
}

/**
 * The app's own links begin with the path (app://sports/football), web links with a host. Only the path goes on, so a
 * link from outside opens pages of the app and nothing else.
 */
function pathOf({ protocol, host, pathname, search }: URL): string {
  const path = (/^https?:$/.test(protocol) ? pathname : `${host}${pathname}`).replace(/^[/\\]+/, '')
  return `/${path || 'home'}${search}`
}

export const deepLinkHandler = new DeepLinkHandler()
