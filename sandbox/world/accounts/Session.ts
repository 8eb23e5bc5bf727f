import type { Account } from './Account'

export interface Session {
  token: string
  /** From the last keep-alive. Its first use ends `token`: until then, that keep-alive's reply may have been lost. */
  renewedToken: string | undefined
  account: Account
  /** The one-time code of its login, until the session is first used: that login's reply may have been lost. */
  code: string
  startedAt: number
  /** Start of the account's previous session. */
  loginBefore: number
  lastSeenAt: number
  /** Newest last. The previous token stays valid, as a client gets the new one only with its next keep-alive. */
  geoTokens: string[]
  approval: { until: number; blackbox: string } | undefined
  geoCheckWanted: boolean
  usedNonces: Set<string>
  jwt: string
}

export type EndReason = 'LOGOUT' | 'EXPIRED' | 'LIMIT' | 'LOCKED'
