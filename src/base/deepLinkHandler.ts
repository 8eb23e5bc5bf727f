import { makeAutoObservable } from 'mobx'
import { devWarn } from '@/platform/devWarn'
import { dynamicLinks, type DynamicLink } from '@/platform/links/dynamicLinks'
import { startLink, watchLinks } from '@/platform/links/links'
import { debounce } from './debounce'
import { Globals } from './Globals'
import { ReplayHook } from './hook'
import { appSchemes, getParamsFromDeepLink, openLink, pathOf } from './webToAppRoute'

/**
 * The customer returns from an external identity check. Anyone can forge such a link, so it is only a hint to ask the
 * server for the result. Replayed, because the link may start the app before the registration has loaded.
 */
export const onIdentityCheckReturn = new ReplayHook<[link: string]>('return from an identity check')

const identityPages = /autodoc|idcomply/
const linkPause = 2000
const dynamicLinkPause = 500

/** Routes incoming deep links by purpose. */
export class DeepLinkHandler {
  /** The last dynamic link. The same one is not followed twice. */
  lastLink = ''
  /** Parameters of the identity check's return link. The consumer resets them. */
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

  /** Links from third-party services wait for the shell, and for the session, as they may need the account. */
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
    if (link.includes('onelink')) return // The attribution service delivers these itself.
    const address = parse(link)
    if (!address) return devWarn('Dropped an invalid deep link')

    const { searchParams } = address
    // A campaign may have a token too, but not first.
    const isIdentityCheck =
      identityPages.test(link) || (Globals.Features('american') === true && link.includes('?token='))
    if (isIdentityCheck) void onIdentityCheckReturn.run(link)
    else if (searchParams.has('hlx_kyc')) {
      this.params = getParamsFromDeepLink(link)
      void onIdentityCheckReturn.run(link)
    } else openLink(pathOf(address)) // Without the host, so that an incoming link opens nothing but the app's own pages.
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

/** A push message's link may be only a path. */
function parse(link: string): URL | undefined {
  for (const text of [link, `${appSchemes[0]}//${link.replace(/^\/+/, '')}`]) {
    try {
      return new URL(text)
    } catch {
      // Not in this form.
    }
  }
  return undefined
}

export const deepLinkHandler = new DeepLinkHandler()
