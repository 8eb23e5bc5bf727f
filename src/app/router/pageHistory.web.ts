import { reaction } from 'mobx'
import { appStore, type Visit } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { getParamsFromDeepLink, webToAppRoute } from '@/base/webToAppRoute'
import { browserPages } from '@/platform/backKey.web'
import { pageOf, pages } from './routes'

// The browser keeps a list of pages of its own. Each entry names the visit that it stands for, and the part of the
// address after "#" follows the page: any server that has the app's one document can so bring a page back.

/** Entries of an earlier start of the app hold visits that nobody remembers. */
const run = Date.now()

interface Entry {
  run: number
  visit: number
}

/** A page without a web path stands by its name, with those parameters that are texts or numbers. */
function addressOf({ route, routeName, params }: Visit): string {
  if (route.startsWith('/')) return `#${encodeURI(decodedURI(route))}`
  const plain = Object.entries(params).flatMap(([name, value]) =>
    typeof value === 'string' || typeof value === 'number' ? [[name, String(value)]] : [],
  )
  return `#/${routeName}${plain.length ? `?${new URLSearchParams(plain)}` : ''}`
}

function decodedURI(text: string): string {
  try {
    return decodeURI(text)
  } catch {
    return text
  }
}

const pathInUrl = () => window.location.hash.slice(1)

const opened = pathInUrl()

/** Where the app was entered by an address; empty for its front door. */
export const startPath = (): string => opened

export function openPath(path: string): void {
  const [, name = ''] = /^\/(\w+)/.exec(path) ?? []
  const page = pageOf(name)
  if (!page) return webToAppRoute(path || '/home')
  // Whoever types an address has not come by a menu that only customers see.
  Globals.navigate(name, { ...getParamsFromDeepLink(path), loginRequired: pages[page].group === 'Account' })
}

let isFollowing = false
/** The browser moved first, and the app follows: its list needs no further change. */
let browserLeads = false
/** The app moved first and has asked the browser for the step. Of several in a row it may tell only once. */
let isStepAwaited = false

/** Keeps the browser's list and the app's pages together, whichever of them moves. */
export function followHistory(): void {
  if (isFollowing) return
  isFollowing = true
  write('replaceState')
  reaction(
    () => appStore.visit,
    (visit, before) => {
      if (browserLeads || visit.id === before.id) write('replaceState')
      else if (visit.id > before.id) write('pushState')
      else {
        isStepAwaited = true
        browserPages.back()
      }
    },
  )
  window.addEventListener('popstate', ({ state }: { state: Partial<Entry> | null }) => {
    if (!isStepAwaited) follow(state?.run === run ? state.visit : undefined)
    isStepAwaited = false
    write('replaceState')
  })
}

function follow(visit: number | undefined): void {
  if (visit === appStore.visit.id) return
  browserLeads = true
  if (visit === undefined || !appStore.goBackTo(visit)) openPath(pathInUrl())
  browserLeads = false
}

function write(how: 'pushState' | 'replaceState'): void {
  const entry: Entry = { run, visit: appStore.visit.id }
  const address = addressOf(appStore.visit)
  if (how === 'pushState') browserPages.open(entry, address)
  else window.history.replaceState({ ...window.history.state, ...entry }, '', address)
}
