import { reaction } from 'mobx'
import { appStore, type Visit } from '../base/appStore'
import { Globals } from '../base/Globals'
import { webToAppRoute } from '../base/webToAppRoute'
import { pageOf } from './routes'

// The browser keeps a list of pages of its own. Each entry names the visit that it stands for, and the part of the
// address after "#" follows the page: any server that has the app's one document can so bring a page back.

/** Entries of an earlier start of the app hold visits that nobody remembers. */
const run = Date.now()

interface Entry {
  run: number
  visit: number
}

const addressOf = ({ route, routeName }: Visit) => `#${route.startsWith('/') ? encodeURI(route) : `/${routeName}`}`

function pathInAddress(): string {
  const path = window.location.hash.slice(1)
  try {
    return decodeURI(path)
  } catch {
    return path
  }
}

const opened = pathInAddress()

/** Where the app was entered by an address; empty for its front door. */
export const startPath = (): string => opened

/** A page without a web path has its name in the address. */
export function openAddress(path: string): void {
  const name = path.slice(1)
  if (pageOf(name)) Globals.navigate(name)
  else webToAppRoute(path || '/home')
}

let isFollowing = false
/** The browser moved first, and the app follows: its list needs no further change. */
let browserLeads = false
/** Steps that the app asked the browser for. */
let awaitedSteps = 0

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
        awaitedSteps += 1
        window.history.back()
      }
    },
  )
  window.addEventListener('popstate', ({ state }: { state: Partial<Entry> | null }) => {
    if (awaitedSteps) awaitedSteps -= 1
    else follow(state?.run === run ? state.visit : undefined)
    write('replaceState')
  })
}

function follow(visit: number | undefined): void {
  if (visit === appStore.visit.id) return
  browserLeads = true
  if (visit === undefined || !appStore.goBackTo(visit)) openAddress(pathInAddress())
  browserLeads = false
}

function write(how: 'pushState' | 'replaceState'): void {
  const entry: Entry = { run, visit: appStore.visit.id }
  window.history[how](
    { ...(how === 'replaceState' ? window.history.state : {}), ...entry },
    '',
    addressOf(appStore.visit),
  )
}
