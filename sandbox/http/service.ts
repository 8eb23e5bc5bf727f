import type { Session } from '@sandbox/world/accounts/Session'
import type { World } from '@sandbox/world/World'
import type { Read, Readers } from './parameters'
import type { ReplyOf } from './replyTypes'

/** The path prefix of each request family. */
export const families = {
  api: '/sportsbook/v1/api',
  baseApi: '/sportsbook/api',
  public: '/sportsbook/api/public',
  accounts: '/sportsbook/api/accounts',
  payment: '/payment/rest',
  bets: '/bets-api',
  social: '/social',
  document: '/kyc/rest/documents',
  sportRadar: '/sport-radar/access-token',
  betSwap: '/betswap',
  core: '/core',
  sandbox: '/sandbox',
  root: '',
} as const

export type Family = keyof typeof families
export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE' | 'HEAD'

/** "optional": the session is used when there is one. */
type SessionNeed = 'needed' | 'optional' | 'none'

export interface Call<R extends Readers, S extends SessionNeed> {
  world: World
  params: Read<R>
  session: S extends 'needed' ? Session : S extends 'optional' ? Session | undefined : undefined
  /** The site's base URL, as the client addressed it. */
  site: string
  /** The same server under its other name: third-party provider pages need their own origin. */
  provider: string
}

type Route = `${Method} ${Family}` | `${Method} ${Family}/${string}`

export interface Service<
  R extends Readers = Readers,
  S extends SessionNeed = SessionNeed,
  Name extends string = string,
  At extends Route = Route,
  Reply = unknown,
> {
  /** The request's name for clients, logs and forced replies. Two routes may share it. */
  name: Name
  /** Method, family and path: "POST api/login". A segment that starts with ":" is a parameter. */
  at: At
  session: S
  reads?: R
  /** A string is sent as plain text, `Content` with its own type, everything else as JSON. */
  answer(call: Call<R, S>): Reply | Promise<Reply>
}

/** One row of a service table. `reads` and `session` type the call; the app's reply table for `name` types the answer. */
export const service = <
  const Name extends string,
  const At extends Route,
  const S extends SessionNeed,
  R extends Readers = Record<never, never>,
>(
  row: Service<R, S, Name, At, NoInfer<ReplyOf<Name, At>>>,
) => row as unknown as Service
