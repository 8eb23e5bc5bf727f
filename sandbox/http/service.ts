import type { Session } from '@sandbox/world/accounts/Session'
import type { World } from '@sandbox/world/World'
import type { Read, Readers } from './parameters'

/** Where each family of requests stands. */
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
export type SessionNeed = 'needed' | 'optional' | 'none'

export interface Call<R extends Readers, S extends SessionNeed> {
  world: World
  params: Read<R>
  session: S extends 'needed' ? Session : S extends 'optional' ? Session | undefined : undefined
  /** Address of the operator's site, as the client called it. */
  site: string
  /** The same server under its other name: pages of outside providers need an origin of their own. */
  provider: string
}

export interface Service<R extends Readers = Readers, S extends SessionNeed = SessionNeed> {
  /** The name by which clients, logs and forced replies know the request. Two addresses may share it. */
  name: string
  /** Method, family and path: "POST api/login". A part of the path that begins with ":" is a parameter. */
  at: `${Method} ${Family}` | `${Method} ${Family}/${string}`
  session: S
  reads?: R
  /** A text is sent as plain text, `Content` as what it is, everything else as JSON. */
  answer(call: Call<R, S>): unknown
}

/** One row of a service table. Its parameters and session are typed by what the row says of them. */
export const service = <const S extends SessionNeed, R extends Readers = Record<never, never>>(row: Service<R, S>) =>
  row as unknown as Service
