/*
 * Sparse or oddly typed replies about the limits players set for themselves, each with its
 * expected reading or refusal. One limit of '50' is shared by most of the cases for reading and
 * updating limits, so that its number and text forms are held to the same result.
 */
import { saferGamblingApi, saferGamblingClassicApi } from '@/net/requests/saferGambling'
import type { LeastReplies } from './LeastReplies'

const limit = { key: 'DAILY_DEPOSIT_LIMIT', value: '50' }
/**
 * Serves as a reply and as a reading: a limit already in the right form must come through
 * unchanged.
 */
const reads = { SelfLimits: { fields: [limit] } }
/**
 * A status in the body is accepted, but the reading expected of it names no member.
 */
const logged: LeastReplies['replies'] = [
  { form: 'an empty body', reply: '', reads: '' },
  { form: 'a status', reply: { status: 'OK' }, reads: {} },
]

export const saferGamblingReplies: readonly LeastReplies[] = [
  {
    request: 'getSelfLimits',
    // Times become milliseconds from either form: '1798300800000' and '2026-12-26T16:00:00Z' both
    // read as 1798300800000. A value that can't be read costs only the value, so MONTHLY_DEPOSIT
    // keeps its key. Null entries are dropped.
    ask: () => saferGamblingClassicApi.getSelfLimits(),
    replies: [
      { form: 'nothing', reply: {}, reads: { SelfLimits: { fields: [] } } },
      { form: 'a limit, and no pending ones', reply: reads, reads },
      { form: 'a limit as a number', reply: { SelfLimits: { fields: [{ ...limit, value: 50 }] } }, reads },
      {
        form: 'times as texts',
        reply: {
          SelfLimits: {
            fields: [{ ...limit, lastModified: '1798300800000' }],
            effectiveFromSelfLimits: [{ fields: [{ ...limit, effectiveFrom: '2026-12-26T16:00:00Z' }] }],
          },
        },
        reads: {
          SelfLimits: {
            fields: [{ lastModified: 1798300800000 }],
            effectiveFromSelfLimits: [{ fields: [{ effectiveFrom: 1798300800000 }] }],
          },
        },
      },
      {
        form: 'a limit that can’t be read beside one that can',
        reply: { SelfLimits: { fields: [{ key: 'MONTHLY_DEPOSIT', value: { amount: 5 } }, limit] } },
        reads: { SelfLimits: { fields: [{ key: 'MONTHLY_DEPOSIT' }, limit] } },
      },
      {
        form: 'empty entries, and a pending change without one',
        reply: { SelfLimits: { fields: [null, limit], effectiveFromSelfLimits: [null, {}] } },
        reads,
      },
    ],
  },
  {
    request: 'updateSelfLimits',
    // The code is taken out of the Error wrapper, so it isn't lost behind the status 500.
    ask: () => saferGamblingClassicApi.updateSelfLimits('{}', '', ''),
    replies: [
      { form: 'no lists', reply: { SelfLimits: {} }, reads: { SelfLimits: { fields: [] } } },
      { form: 'a limit as a number', reply: { SelfLimits: { fields: [{ ...limit, value: 50 }] } }, reads },
      {
        form: 'a refusal with an error status',
        reply: { Error: { code: 'PUNTER_LIMITS_ERROR' } },
        status: 500,
        refusal: { code: 'PUNTER_LIMITS_ERROR' },
      },
    ],
  },
  {
    request: 'getSelfLimitsHistory',
    // Missing selfLimits read as an empty list. Nulls are dropped at both levels, but '{}' is a
    // text and stays.
    ask: () => saferGamblingClassicApi.getSelfLimitsHistory('', ''),
    replies: [
      { form: 'a time as a text', reply: [{ date: '17', message: 'Set' }], reads: [{ date: 17, selfLimits: [] }] },
      {
        form: 'no message, an empty limit, and a bad entry',
        reply: [null, { date: 17, selfLimits: [null, '{}'] }],
        reads: [{ date: 17, selfLimits: ['{}'] }],
      },
    ],
  },
  {
    request: 'getSelfLimitsRemaining',
    // The text '12.50' becomes the number 12.5, ready for sums.
    ask: () => saferGamblingApi.getSelfLimitsRemaining(),
    replies: [
      { form: 'nothing', reply: {}, reads: { remainingDepositLimits: {} } },
      {
        form: 'an amount as a text',
        reply: { remainingDepositLimits: { remainingDailyLimit: '12.50' } },
        reads: { remainingDepositLimits: { remainingDailyLimit: 12.5 } },
      },
    ],
  },
  { request: 'logSelfLimitAccess', ask: () => saferGamblingApi.logSelfLimitAccess(), replies: logged },
  { request: 'logSelfLimitUpdate', ask: () => saferGamblingApi.logSelfLimitUpdate(), replies: logged },
  { request: 'logRgVideoWatched', ask: () => saferGamblingApi.logRgVideoWatched(), replies: logged },
]
