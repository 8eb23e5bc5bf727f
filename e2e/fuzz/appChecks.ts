/*
 * Builds a test of whether a corrupted reply would still get past the app's own readers. The
 * checks are gathered once, when the module loads; `acceptanceOf` then picks those that the intact
 * reply passes and returns a function that holds a changed reply to the same ones. `mutate` uses
 * that function to drop changes that would be refused.
 */
import { is } from '@/core/wire/checks'
import { listOf, recordOf } from '@/core/wire/readers'
import { readEventRecord, readTreeReply } from '@/core/wire/wire'
import { readCatalogue } from '@/core/wire/wireCasino'
import { readFeedEntryRecord } from '@/core/wire/wireSocial'
import * as account from '@/net/replies/account'
import * as bets from '@/net/replies/bets'
import * as bonuses from '@/net/replies/bonuses'
import * as casino from '@/net/replies/casino'
import * as myBets from '@/net/replies/myBets'
import * as payments from '@/net/replies/payments'
import * as registration from '@/net/replies/registration'
import * as rewards from '@/net/replies/rewards'
import * as saferGambling from '@/net/replies/saferGambling'
import * as segment from '@/net/replies/segment'
import * as session from '@/net/replies/session'
import * as social from '@/net/replies/social'
import * as sports from '@/net/replies/sports'

/**
 * Only `undefined` means refusal; a result of `null`, `0` or `false` still counts as a pass.
 */
type Test = (value: unknown) => unknown

/**
 * An export counts as a table of checks only if its name ends in "Replies". In the last check, a
 * catalogue with 0 games becomes `undefined`, so emptying its games counts as a refusal.
 */
const checks: Test[] = [
  ...[
    account,
    bets,
    bonuses,
    casino,
    myBets,
    payments,
    registration,
    rewards,
    saferGambling,
    segment,
    session,
    social,
    sports,
  ]
    .flatMap((file) => Object.entries(file))
    .flatMap(([name, table]) => (name.endsWith('Replies') ? Object.values<Test>(table) : [])),
  readTreeReply,
  listOf(readEventRecord),
  recordOf({ events: listOf(readEventRecord) }),
  recordOf({ entries: listOf(readFeedEntryRecord) }),
  (reply) => (is.record(reply) && readCatalogue(reply)?.games.length) || undefined,
]

/** Whether the app would still accept this reply after a change: every check that it passes whole must pass again. */
export function acceptanceOf(whole: unknown): Test {
  // If no check accepts the whole reply, this list is empty and every change is accepted.
  const passed = checks.filter((check) => check(whole) !== undefined)
  return (changed) => passed.every((check) => check(changed) !== undefined)
}
