import type { Account } from './Account'

export interface Session {
  token: string
  account: Account
  startedAt: number
  /** When the account's session before this one began. */
  loginBefore: number
  lastSeenAt: number
  /** The newest last. The one before is still good, as a client learns of a new one only with its next keep-alive. */
  geoTokens: string[]
  approval: { until: number; blackbox: string } | undefined
  geoCheckWanted: boolean
  usedNonces: Set<string>
  jwt: string
}

export type EndReason = 'LOGOUT' | 'EXPIRED' | 'LIMIT' | 'LOCKED'
