import { sessionState } from '@/base/sessionState'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import type { Endpoint } from '@/config/mergedConfig'
import { isRecord } from '@/config/mergeLayers'
import type { Value } from '@/core/url'
import type { HeaderFields } from './ApiBase'

/** Where an address begins: at an endpoint of the operator, at its site itself, or at an outside service. */
export type Family = Endpoint | 'site' | 'addressFind' | 'addressRetrieve' | 'places'

export interface ServiceRequest<Reply> {
  method: string
  url: string
  headers: HeaderFields
  data?: Readonly<Record<string, Value>> | string
  /** Makes sure that the reply is of the kind that callers read. */
  reply: (body: unknown) => Reply
}

export interface Extras {
  json?: unknown
  /** A body that is text already. */
  text?: string
  /** Of a GET: parameters that are left out while they have no value. */
  query?: Readonly<Record<string, Value>>
  /** In place of the usual ones. */
  headers?: HeaderFields
}

// Kinds of replies. A reply of another kind becomes an empty one, so that no caller stumbles over a proxy's page.
export const record = <T>(body: unknown) => (isRecord(body) ? body : {}) as Partial<T>
export const list = <T>(body: unknown) => (Array.isArray(body) ? body.filter(isRecord) : []) as T[]
export const anything = (body: unknown) => body

export const jsonType: HeaderFields = { 'Content-type': 'application/json' }
export const json: HeaderFields = { ...jsonType, Accept: 'application/json' }
/** Empty while nobody is logged in. */
export const session = (): HeaderFields => ({ sessionToken: sessionState.sessionToken })

function baseOf(family: Family): string {
  const site = domainStore.baseUrl
  const others: Partial<Record<Family, string>> = {
    site,
    // A sandbox operator plays these too.
    addressFind: buildSettings.addressFindUrl || site,
    addressRetrieve: buildSettings.addressRetrieveUrl || site,
    places: buildSettings.placesUrl || site,
  }
  return others[family] ?? domainStore.endpoints[family as Endpoint]
}

const present = (query: Readonly<Record<string, Value>>) =>
  Object.fromEntries(Object.entries(query).filter(([, value]) => value !== undefined && value !== null))

const request =
  (method: string, usualHeaders: () => HeaderFields) =>
  <Reply>(
    family: Family,
    address: string,
    reply: (body: unknown) => Reply,
    { json: body, text, query, headers = usualHeaders() }: Extras = {},
  ): ServiceRequest<Reply> => ({
    method,
    url: baseOf(family) + address,
    headers,
    data: query ? present(query) : body === undefined ? text : JSON.stringify(body),
    reply,
  })

const withSession = () => ({ ...json, ...session() })

export const get = request('GET', withSession)
export const post = request('POST', withSession)
export const put = request('PUT', withSession)
export const remove = request('DELETE', withSession)

/** For requests that nobody needs to be logged in for. */
export const openGet = request('GET', () => json)
export const openPost = request('POST', () => json)
