import { type Read } from '@/core/wire/readers'
import type { accountClassicReplies, accountReplies } from '@/net/replies/account'
import type { betsClassicReplies, betsReplies } from '@/net/replies/bets'
import type { bonusesClassicReplies } from '@/net/replies/bonuses'
import type { casinoReplies } from '@/net/replies/casino'
import type { StatusReply } from '@/net/replies/common'
import type { myBetsClassicReplies, myBetsReplies } from '@/net/replies/myBets'
import type { paymentsReplies } from '@/net/replies/payments'
import type { registrationClassicReplies, registrationReplies } from '@/net/replies/registration'
import type { rewardsReplies } from '@/net/replies/rewards'
import type { saferGamblingClassicReplies, saferGamblingReplies } from '@/net/replies/saferGambling'
import type { segmentClassicReplies, segmentReplies } from '@/net/replies/segment'
import type { sessionClassicReplies, sessionReplies } from '@/net/replies/session'
import type { socialClassicReplies, socialReplies } from '@/net/replies/social'
import type { sportsClassicReplies } from '@/net/replies/sports'

type ServiceReplies = typeof sessionReplies &
  typeof segmentReplies &
  typeof betsReplies &
  typeof accountReplies &
  typeof registrationReplies &
  typeof myBetsReplies &
  typeof rewardsReplies &
  typeof saferGamblingReplies &
  typeof paymentsReplies &
  typeof casinoReplies &
  typeof socialReplies

type ClassicReplies = typeof sessionClassicReplies &
  typeof segmentClassicReplies &
  typeof sportsClassicReplies &
  typeof betsClassicReplies &
  typeof bonusesClassicReplies &
  typeof accountClassicReplies &
  typeof registrationClassicReplies &
  typeof myBetsClassicReplies &
  typeof saferGamblingClassicReplies &
  typeof socialClassicReplies

/** Pages, the core's feeds (typed in `core/wire`) and control requests need no row in the reply tables. */
type Unlisted = `HEAD ${string}` | `${string} ${'root' | 'core' | 'sandbox'}${string}`

type ClassicOrService<Name, At> = At extends `${string} api/${string}`
  ? Name extends keyof ClassicReplies
    ? ClassicReplies
    : ServiceReplies
  : ServiceReplies

/** What a server may send for what the app reads: members may be missing, and a number may come as a text. */
export type Sent<T> = unknown extends T
  ? T
  : T extends readonly (infer Entry)[]
    ? readonly Sent<Entry>[]
    : T extends object
      ? { [Name in keyof T]?: Sent<T[Name]> | undefined }
      : T extends number
        ? number | string
        : string extends T
          ? string | number
          : T

/** Some replies come inside a record, and a success may have no body. */
type Wrapped<T> =
  | Record<'Result', T>
  | Record<'Response', T>
  | Record<'PlaceBetsResponse', T>
  | Record<'KeepAliveResponse', T>
  | (StatusReply extends T ? '' : never)

/**
 * What the app reads of the reply to the request `Name` at `At`. For a name that it doesn't know, a text that the
 * compiler shows, as no answer fits it.
 */
export type ReplyOf<Name, At, Table = ClassicOrService<Name, At>> = Name extends keyof Table
  ? Sent<Read<Table[Name]>> | Wrapped<Sent<Read<Table[Name]>>>
  : At extends Unlisted
    ? unknown
    : `No reader for "${Name & string}" in net/replies`
