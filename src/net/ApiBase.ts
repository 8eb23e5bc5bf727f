import { isRecord } from '@/config/mergeLayers'
import { NoAnswerError } from '@/core/errors'
import { send, type HttpRequest } from '@/core/transport'
import { serialize, type Value } from '@/core/url'

export type HeaderFields = Readonly<Record<string, string>>

/**
 * A parameter of a request, filled by the caller's value at the same position:
 * - `'name'` is always sent, whatever the caller passes;
 * - `{ name: 'text' }` is the text unless the caller passes something. Only a text that is not empty counts as a
 *   default, so `{ name: '' }` is left out unless the caller passes something;
 * - `{ name: () => value }` is always what the function gives, and the caller's value is ignored.
 */
export type Argument = string | Readonly<Record<string, string | number | boolean | (() => string | number)>>

export interface Target {
  /** Last part of the address; the name in the table unless given. */
  request?: string
  method?: 'get' | 'post' | 'getjson'
  args?: readonly Argument[]
  headers?: HeaderFields
  /** A ready body, sent in place of the parameters. */
  data?: unknown
  /** The reply is a list of records. All others are one record. */
  list?: boolean
}

/** By request name. A plain list stands for a GET with these arguments. */
export type Targets = Readonly<Record<string, Target | readonly Argument[]>>

type BuiltTarget = Required<Pick<Target, 'request' | 'args' | 'headers' | 'data' | 'list'>> & {
  method: string
}

/** What a caller may pass, by position. Arguments at the end that need no value can be left out. */
export type Values<Args> = Args extends readonly [...infer Before, infer Last]
  ? Last extends string
    ? { -readonly [Position in keyof Args]: Value }
    : [...Values<Before>, Value?]
  : []

type ArgsOf<Row> = Row extends { readonly args: infer Args } ? Args : Row extends readonly unknown[] ? Row : []

/** One operation a row; `Replies` names what the rows with a reader answer. */
export type Operations<Table, Replies> = {
  [Name in keyof Table]: (
    ...values: Values<ArgsOf<Table[Name]>>
  ) => Promise<Name extends keyof Replies ? Replies[Name] : unknown>
}

export interface RestOptions {
  method?: string
  headers?: HeaderFields
  /** The query of a GET, the ready body of a POST. */
  data?: Readonly<Record<string, Value>> | string
}

const defaultHeaders: HeaderFields = {
  Accept: '*.*',
  'Content-type': 'application/x-www-form-urlencoded; charset=UTF-8',
}

const isList = (row: Target | readonly Argument[]): row is readonly Argument[] => Array.isArray(row)

const isEmpty = (data: unknown) => !data || (isRecord(data) && Object.keys(data).length === 0)

const isGiven = (value: Value) =>
  typeof value === 'boolean' || (typeof value === 'number' ? !Number.isNaN(value) : typeof value === 'string' && value)

/** Sends requests and judges replies. Nothing is retried, queued or timed out. */
export class ApiBase {
  constructor() {
    for (const target of this.apiFactory()) this.createApi(target)
  }

  get url(): string {
    return ''
  }

  get targets(): Targets {
    return {}
  }

  apiFactory(): BuiltTarget[] {
    return Object.entries(this.targets).map(([request, row]) => {
      const { method = 'get', ...given } = isList(row) ? { args: row } : row
      return {
        request,
        args: [],
        headers: {},
        data: undefined,
        list: false,
        ...given,
        method: method.toUpperCase(),
      }
    })
  }

  createApi(target: BuiltTarget): void {
    const operation = async (...values: Value[]) => {
      const body = await send(this.getUrl(target, values), this.getOptions(target, values))
      if (typeof body === 'string') throw new NoAnswerError('The reply is not JSON')
      if (target.list) return Array.isArray(body) ? body.filter(isRecord) : []
      return isRecord(body) ? body : {}
    }
    Object.assign(this, { [target.request]: operation })
  }

  getParams({ args }: Pick<BuiltTarget, 'args'>, values: readonly Value[]): Record<string, Value> {
    const parameters: Record<string, Value> = {}
    args.forEach((argument, position) => {
      const given = values[position]
      if (typeof argument === 'string') {
        parameters[argument] = given
        return
      }
      for (const [name, preset] of Object.entries(argument)) {
        if (typeof preset === 'function') parameters[name] = preset()
        else if (isGiven(given)) parameters[name] = given
        else if (typeof preset === 'string' && preset) parameters[name] = preset
      }
    })
    return parameters
  }

  getUrl(target: BuiltTarget, values: readonly Value[]): string {
    const query = target.method === 'GET' ? `?${serialize(this.getParams(target, values))}` : ''
    return `${this.url}/${target.request}${query}`
  }

  getOptions(target: BuiltTarget, values: readonly Value[]): HttpRequest {
    const { method, data } = target
    const body = isEmpty(data) ? serialize(this.getParams(target, values)) : (data as string)
    return { method, headers: this.headers(target.headers), ...(method === 'POST' ? { body } : {}) }
  }

  /** With the default headers that are missing, whatever the case of their names. */
  headers(given: HeaderFields): Record<string, string> {
    const names = new Set(Object.keys(given).map((name) => name.toLowerCase()))
    const missing = Object.entries(defaultHeaders).filter(([name]) => !names.has(name.toLowerCase()))
    return { ...given, ...Object.fromEntries(missing) }
  }

  /** The reply as JSON, else as text. The HTTP status decides nothing about a reply that can be read. */
  async rest(url: string, { method = 'GET', headers = {}, data }: RestOptions = {}): Promise<unknown> {
    const query = method === 'GET' && isRecord(data) ? serialize(data as Record<string, Value>) : ''
    const body = isEmpty(data) ? '' : (data as string)
    return send(query ? `${url}?${query}` : url, {
      method,
      headers: this.headers(headers),
      ...(method === 'POST' ? { body } : {}),
    })
  }
}
