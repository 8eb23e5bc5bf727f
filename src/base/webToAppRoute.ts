import { when } from 'mobx'
import { domainStore } from '@/config/domainStore'
import { isSafeName } from '@/config/mergeLayers'
import { core } from '@/core'
import { session } from '@/core/session'
import { decodeOrKeep } from '@/core/url'
import { devWarn } from '@/platform/devWarn'
import { openOutside } from '@/platform/links/openOutside'
import { storage } from '@/platform/storage'
import { appStore, openLogin, type RouteParams } from './appStore'
import { Globals } from './Globals'
import { lateSlot, slot } from './hook'
import { onLink } from './lifecycle'
import { openBetslip } from './modalSlots'
import type { RouteName } from './routeTable'

/** Route names that links and headers lead to. */
export const SCREENS = {
  CMS: 'CMS',
  POPULAR: 'POPULAR',
  EVENT_VIEW: 'DETAILED_EVENT_VIEW',
  SPORT_VIEW: 'CMS_SPORTS_VIEW',
  COUNTRY: 'Country',
  COMPETITION: 'Competition',
  SOCIAL_PROFILE: 'SocialProfile',
  ACCOUNT_OVERVIEW: 'ACCOUNT_OVERVIEW',
  DEPOSIT_VIEW: 'DEPOSIT_VIEW',
  SAFER_GAMBLING: 'SAFER_GAMBLING',
  MARKETING_PREFERENCES: 'MARKETING_PREFERENCES',
  CASINO_GAME_LAUNCHER: 'CASINO_GAME_LAUNCHER',
  DEPOSIT_CONFIRM: 'DEPOSIT_CONFIRM',
  DEPOSIT_FAIL: 'DEPOSIT_FAIL',
} as const

interface RegistrationLink {
  params: Record<string, string>
  /** The text after the question mark. */
  query: string
}

/** The link that led to the registration, or that the customer comes from the login modal. */
export type RegistrationOrigin = Partial<RegistrationLink> & { fromLogin?: boolean }

export const openRegistration = lateSlot((_from?: RegistrationOrigin): void => {})

/** Storage key of the referral link, for the registration form. */
export const referralKey = 'referralUrl'

interface WebLink {
  /** The link as it was passed in. */
  text: string
  /** In lower case, for the rules. */
  path: string
  query: URLSearchParams
  /** As they were written. */
  segments: string[]
}

/** Which part of the link a parameter comes from. */
type Source = 'id' | 'last' | 'beforeLast' | (() => string)

interface WebLinkRule {
  /** The rule matches a link whose path contains one of these. */
  paths: string[]
  /** How many slashes may follow. */
  parts?: number
  hasId?: true
  params?: Record<string, Source>
  /** Without a route the link opens its CMS page. */
  route?: RouteName
  key?: string
  /** Only for a rule that needs the account before it can act. Pages are guarded by the route table. */
  login?: 'required' | 'visitorsOnly'
  action?: (link: WebLink) => void
}

const sportPaths = ['/sports/', '/sport/']
const profilePaths = ['/socialprofile/', '/user/']

/** The first matching rule wins, so specific paths come before general ones. */
const rules: WebLinkRule[] = [
  { paths: ['/event/'], parts: 0, hasId: true, params: { eventId: 'id' }, route: SCREENS.EVENT_VIEW },
  { paths: ['/event'], parts: 1, params: { eventId: 'last' }, route: SCREENS.EVENT_VIEW },
  { paths: sportPaths, parts: 0, params: { sport: 'last' }, route: SCREENS.SPORT_VIEW },
  { paths: sportPaths, parts: 2, hasId: true, params: { compId: 'id' }, route: SCREENS.COMPETITION },
  { paths: sportPaths, parts: 2, params: { countryId: 'last' }, route: SCREENS.COUNTRY },
  { paths: sportPaths, parts: 3, params: { compId: 'last' }, route: SCREENS.COMPETITION },
  { paths: sportPaths, parts: 4, params: { eventId: 'last' }, route: SCREENS.EVENT_VIEW },
  {
    paths: ['/socialprofile/myuser'],
    params: { accountId: () => session.accountId },
    route: SCREENS.SOCIAL_PROFILE,
    login: 'required',
  },
  { paths: profilePaths, parts: 1, action: openSocialBet },
  { paths: profilePaths, parts: 2, action: openSocialBet },
  { paths: profilePaths, parts: 0, params: { accountId: 'last' }, route: SCREENS.SOCIAL_PROFILE },
  {
    paths: ['/casino/game/'],
    params: { gameId: 'beforeLast', gameName: 'last' },
    route: SCREENS.CASINO_GAME_LAUNCHER,
  },
  { paths: ['/myaccount', '/account/overview'], route: SCREENS.ACCOUNT_OVERVIEW },
  { paths: ['/deposit/confirm'], route: SCREENS.DEPOSIT_CONFIRM },
  { paths: ['/deposit/error'], route: SCREENS.DEPOSIT_FAIL },
  {
    paths: ['/deposit'],
    action: ({ text, query }) =>
      Globals.navigate(SCREENS.DEPOSIT_VIEW, query.has('code') ? { claimRedirect: true, link: text } : {}),
  },
  { paths: ['/claim'], action: ({ text }) => Globals.navigate('PROMOTIONS_VIEW', { claimRedirect: true, link: text }) },
  { paths: ['/safergambling'], route: SCREENS.SAFER_GAMBLING },
  { paths: ['/marketingpreferences'], route: SCREENS.MARKETING_PREFERENCES },
  { paths: ['/register'], login: 'visitorsOnly', action: register },
  { paths: ['/mybets'], login: 'required', action: () => openBetslip('open') },
  { paths: ['/social'] },
  { paths: ['/home'], route: SCREENS.POPULAR, key: 'POPULAR' },
]

/** Opens the target of a web path or link: a screen, a CMS page, a modal or the browser. */
export function webToAppRoute(text: string, fallback = ''): void {
  const address = parse(text)
  if (!address) return devWarn('Dropped an invalid link')
  if (!isOwn(address)) return openOutside(address.href)

  const link = linkOf(address, text)
  if (link.path === '/login') return session.isLoggedIn ? undefined : openLogin()
  const rule = ruleOf(link)
  if (rule?.login === 'required' && !session.isLoggedIn) return openLogin(() => webToAppRoute(text))
  if (rule?.login === 'visitorsOnly' && session.isLoggedIn) return
  if (rule?.action) return rule.action(link)
  if (rule?.route) return openScreen(rule.route, rule, link)

  if (rule) appStore.sport = ''
  Globals.navigate(SCREENS.CMS, { route: contentRoute(link), fallback }, undefined, text)
}

/** The route of the CMS page that a link opens. Undefined for a link to anything else. */
export function contentRouteOf(text: string): string | undefined {
  const address = parse(text)
  if (!address || !isOwn(address)) return undefined
  const link = linkOf(address, text)
  const rule = ruleOf(link)
  return link.path === '/login' || rule?.route || rule?.action ? undefined : contentRoute(link)
}

/** Whether a link has to wait, as it would close what the customer is busy with: a card that is being typed. */
export const holdsLink = slot((_url: string): boolean => false)

/** For a link that can come while modals are open: from outside the app, or from a text in a modal. */
export function openLink(text: string): void {
  const address = parse(text)
  if (!address || !isOwn(address)) return webToAppRoute(text)
  const isCurrent = session.mark()
  const follow = () => {
    if (!isCurrent()) return
    void onLink.run()
    webToAppRoute(text)
  }
  when(() => !holdsLink(address.href), follow)
}

/** Query parameters of a link, decoded. */
export function getParamsFromDeepLink(link: string): Record<string, string> {
  const query = new URLSearchParams(queryOf(link))
  return Object.fromEntries([...query].filter(([name]) => isSafeName(name)))
}

/** The sport segment of a sports path; a bare word is returned as is. */
export function getSport(link = ''): string {
  const [path = ''] = link.split(/[?#]/)
  return (
    path
      .split(/(?:^|\/)sports?\//)
      .at(-1)
      ?.split('/')[0] ?? ''
  )
}

const queryOf = (link: string) => /\?([^#]*)/.exec(link)?.[1] ?? ''

/** The app's own, as in app.json. */
export const appSchemes = ['app:', 'velmora:']

/** App links start with the path (app://sports/football) or, as web links, with a host. */
export function pathOf({ protocol, host, pathname, search }: URL): string {
  const hasHost = /^https?:$/.test(protocol) || host === domainStore.webDomain
  const path = (hasHost ? pathname : `${host}${pathname}`).replace(/^[/\\]+/, '')
  return `/${path}${search}`
}

/** Paths are resolved against the operator's website, also those with the app's scheme. */
function parse(text: string): URL | undefined {
  const relative = !text.startsWith('/') && !text.includes(':') ? `/${text}` : text
  const site = `https://${domainStore.webDomain}`
  try {
    const address = new URL(relative, site)
    return appSchemes.includes(address.protocol) ? new URL(pathOf(address), site) : address
  } catch {
    return undefined
  }
}

const isOwn = (address: URL) => address.host === domainStore.webDomain || domainStore.isWebsiteUrl(address.href)

/** A page's path ends before the query, which a campaign may add, and has no final slash. */
function linkOf({ pathname, searchParams }: URL, text: string): WebLink {
  const whole = `${pathname.replace(/\/+$/, '')}/`
  const language = `/${Globals.language}/`
  const start = whole.toLowerCase().indexOf(language)
  const page = whole.slice(start < 0 ? 0 : start + language.length - 1, -1) || '/home'
  // By this slash, the table knows the page of no sport in particular, and an event that only the query names.
  const path = page.replace(/^\/(sports?|event)$/i, '$&/')
  return { text, path: path.toLowerCase(), query: searchParams, segments: path.split('/').map(decodeOrKeep) }
}

const contentRoute = ({ segments }: WebLink) => segments.join('/').toLowerCase()

const ruleOf = (link: WebLink) => rules.find((rule) => applies(rule, link))

function applies(rule: WebLinkRule, link: WebLink): boolean {
  if (rule.hasId && !link.query.has('id')) return false
  return rule.paths.some((path) => {
    const [folder, rest] = link.path.split(path)
    if (rest === undefined) return false
    // "/help/deposit-methods" is a page about deposits. "/claim-now" claims, as mails may have it.
    return rule.parts === undefined ? !folder || !rest.startsWith('-') : rest.split('/').length - 1 === rule.parts
  })
}

function read(source: Source, link: WebLink): string | undefined {
  if (source === 'id') return link.query.get('id') ?? ''
  if (source === 'last') return link.segments.at(-1)
  if (source === 'beforeLast') return link.segments.at(-2)
  return source()
}

function openScreen(route: RouteName, rule: WebLinkRule, link: WebLink): void {
  const params: RouteParams = {}
  for (const [name, source] of Object.entries(rule.params ?? {})) params[name] = read(source, link)
  let key = rule.key ?? String(Object.values(params)[0] ?? '')
  appStore.sport = getSport(link.path)
  if (rule.params) {
    if (params.sport !== undefined) key = sportCode(key)
    params.sport = appStore.sport
    if (params.compId) params.compName = core.sports.tree.getNodeName(params.compId, '')
    if (params.compId || params.eventId) params.route = link.path + (rule.hasId ? `?id=${link.query.get('id')}` : '')
  }
  Globals.tryNavigate(route, params, key)
}

const sportCode = (segment: string) => (segment === 'football' ? 'soccer' : segment).replace('-', '_').toUpperCase()

/** A bet on a social profile: the link holds the account id and the bet id. */
function openSocialBet(link: WebLink): void {
  const [accountId, betId, ...more] = link.segments.filter((segment) => /^\d+$/.test(segment))
  if (!accountId || !betId || more.length) return
  Globals.navigate(SCREENS.SOCIAL_PROFILE, { accountId, betId }, undefined, betId)
}

function register({ text }: WebLink): void {
  storage.setItem(referralKey, text).catch((error: unknown) => devWarn('The referral link is not kept', error))
  openRegistration({ params: getParamsFromDeepLink(text), query: queryOf(text) })
}
