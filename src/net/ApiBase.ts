import { domainStore } from '@/config/domainStore'
import { NoAnswerError } from '@/core/errors'
import { session } from '@/core/session'
import { send, type HttpRequest } from '@/core/transport'
import { serialize, type Value } from '@/core/url'
import { dropNulls } from '@/core/wire/dropNulls'
import { type Read } from '@/core/wire/readers'
import type { ReplyReaders, RequestWithoutReader } from './replies/common'

export type HeaderFields = Readonly<Record<string, string>>

/**
 * A parameter of a request, filled by the caller's value at the same position:
 * - `'name'` is always sent, whatever the caller passes;
 * - `{ name: 'text' }` is the text unless the caller passes something. Only a text that is not empty counts as a
 *   default, so `{ name: '' }` is left out unless the caller passes something;
 * - `{ name: () => value }` is always what the function gives, and the caller's value is ignored.
 */
export type Argument = string | Readonly<Record<string, string | number | boolean | (() => string | number)>>

interface Target {
  method: 'get' | 'post' | 'getjson'
  args: readonly Argument[]
  headers?: HeaderFields
}

/** By request name, which is also the last segment of the URL. */
export type Targets = Readonly<Record<string, Target>>

/** What a caller may pass, by position. Arguments at the end that need no value can be left out. */
type Values<Args> = Args extends readonly [...infer Before, infer Last]
  ? Last extends string
    ? { -readonly [Position in keyof Args]: Value }
    : [...Values<Before>, Value?]
  : []

export type Operations<Table extends Targets, Replies> = {
  [Name in keyof Table]: Name extends keyof Replies
    ? (...values: Values<Table[Name]['args']>) => Promise<Read<Replies[Name]>>
    : RequestWithoutReader
}

const formType = 'application/x-www-form-urlencoded; charset=UTF-8'

const isGiven = (value: Value) =>
  typeof value === 'boolean' || (typeof value === 'number' ? !Number.isNaN(value) : typeof value === 'string' && value)

/** Adds the default headers that are missing, whatever the case of their names. */
function withDefaults(given: HeaderFields = {}, isMultipart: boolean): HeaderFields {
  const names = new Set(Object.keys(given).map((name) => name.toLowerCase()))
  return {
    ...given,
    ...(names.has('accept') ? {} : { Accept: '*.*' }),
    ...(names.has('content-type') || isMultipart ? {} : { 'Content-type': formType }),
  }
}

/** Sends the request `name` of either client. A reply that its reader can't read counts as no answer. */
export async function rest(
  url: string,
  { method, headers, body }: HttpRequest,
  name: string,
  replies: ReplyReaders,
): Promise<unknown> {
  const reader = (reply: unknown) => replies[name]?.(dropNulls(reply))
  const reply = reader(
    await send(url, {
      method,
      headers: withDefaults(headers, typeof body === 'object'),
      body: method === 'POST' ? (body ?? '') : body,
      // Where even an empty record can be read, an error page can't be told from a reply.
      isAnswer: (answer) => reader({}) === undefined && reader(answer) !== undefined,
    }),
  )
  if (reply === undefined) throw new NoAnswerError(`The reply to ${name} can't be read`, 200)
  return reply
}

/** Turns a table of the classic API into operations. Use it through `classicClient`. */
export class ApiBase {
  readonly operations: Record<string, (...values: Value[]) => Promise<unknown>> = {}

  constructor(targets: Targets, replies: ReplyReaders) {
    for (const [name, target] of Object.entries(targets)) {
      // A request that is given its token is not bound to the session.
      const isBound = target.args.some(
        (argument) => typeof argument === 'object' && argument.sessionToken instanceof Function,
      )
      this.operations[name] = (...values) => {
        const ask = async () => rest(this.getUrl(name, target, values), this.getOptions(target, values), name, replies)
        return isBound ? session.request(ask) : ask()
      }
    }
  }

  private getParams({ args }: Target, values: readonly Value[]): Record<string, Value> {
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

  private getUrl(name: string, target: Target, values: readonly Value[]): string {
    const query = target.method === 'get' ? `?${serialize(this.getParams(target, values))}` : ''
    return `${domainStore.endpoints.api}/${name}${query}`
  }

  private getOptions(target: Target, values: readonly Value[]): HttpRequest {
    const body = target.method === 'post' ? serialize(this.getParams(target, values)) : undefined
    return { method: target.method.toUpperCase(), headers: target.headers, body }
  }
}
