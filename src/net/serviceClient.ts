import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import type { Endpoint } from '@/config/mergedConfig'
import { session } from '@/core/session'
import type { HttpRequest } from '@/core/transport'
import { serializePresent, type Value } from '@/core/url'
import { type Read } from '@/core/wire/readers'
import { rest, type HeaderFields } from './ApiBase'
import type { ReplyReaders, RequestWithoutReader } from './replies/common'

export type Id = string | number
export type Body = Readonly<Record<string, unknown>>
export type Query = Readonly<Record<string, Value>>

/** Where a URL begins: at an endpoint of the server, at its site, at an outside service, or nowhere ("absolute"). */
type Family = Endpoint | 'site' | 'addressFind' | 'addressRetrieve' | 'places' | 'absolute'

interface ServiceRequest extends HttpRequest {
  url: string
}

interface Extras {
  json?: unknown
  /** An already serialised body. */
  text?: string
  /** A multipart body. */
  form?: FormData
  /** Parameters without a value are left out. */
  query?: Query
  /** Replace the usual ones. */
  headers?: HeaderFields
}

export const jsonType: HeaderFields = { 'Content-type': 'application/json' }
export const json: HeaderFields = { ...jsonType, Accept: 'application/json' }
/** Empty while logged out. */
export const sessionHeader = (): HeaderFields => ({ sessionToken: session.token })

function baseOf(family: Family): string {
  const site = domainStore.baseUrl
  const others: Partial<Record<Family, string>> = {
    site,
    absolute: '',
    // The sandbox serves these too.
    addressFind: buildSettings.addressFindUrl || site,
    addressRetrieve: buildSettings.addressRetrieveUrl || site,
    places: buildSettings.placesUrl || site,
  }
  return others[family] ?? domainStore.endpoints[family as Endpoint]
}

const request =
  (method: string, usualHeaders: () => HeaderFields) =>
  (
    family: Family,
    url: string,
    { json: data, text, form, query = {}, headers = usualHeaders() }: Extras = {},
  ): ServiceRequest => {
    const search = serializePresent(query)
    return {
      method,
      url: baseOf(family) + url + (search && (url.includes('?') ? '&' : '?') + search),
      headers,
      body: form ?? (data === undefined ? text : JSON.stringify(data)),
    }
  }

const withSession = () => ({ ...json, ...sessionHeader() })

export const get = request('GET', withSession)
export const post = request('POST', withSession)
export const put = request('PUT', withSession)
export const remove = request('DELETE', withSession)

/** For requests that need no login. */
export const openGet = request('GET', () => json)
export const openPost = request('POST', () => json)

type Rows = Readonly<Record<string, (...values: never[]) => ServiceRequest>>

type Operations<Table extends Rows, Replies> = {
  [Name in keyof Table]: Name extends keyof Replies
    ? (...values: Parameters<Table[Name]>) => Promise<Read<Replies[Name]>>
    : RequestWithoutReader
}

/** One operation for each of the `rows`. It resolves with a reply that has passed the check of the same name. */
export function serviceClient<Table extends Rows, Replies extends ReplyReaders>(
  replies: Replies,
  rows: Table,
): Operations<Table, Replies> {
  const operations = Object.entries(rows).map(([name, build]) => [
    name,
    // Async, so that a value that fits no URL rejects instead of throwing.
    (...values: never[]) =>
      session.request(async () => {
        const { url, ...options } = build(...values)
        return rest(url, options, name, replies)
      }),
  ])
  return Object.fromEntries(operations)
}
