/*
 * Covers self-limits over two protocols: the service client reports page visits and remaining
 * limits to the accounts endpoint, while the classic client reads and changes the limits.
 */
import { auto, classicClient, classicPost } from '@/net/classicClient'
import { saferGamblingClassicReplies, saferGamblingReplies } from '@/net/replies/saferGambling'
import { get, post, put, serviceClient } from '@/net/serviceClient'

export const saferGamblingApi = serviceClient(saferGamblingReplies, {
  getSelfLimitsRemaining: () => get('accounts', '/self-limits/remaining'),
  logSelfLimitAccess: () => post('accounts', '/self-limits/page/access'),
  logSelfLimitUpdate: () => post('accounts', '/self-limits/page/update'),
  logRgVideoWatched: () => put('accounts', '/rg/alerts/uncheck'),
})

/**
 * Strings are values the caller passes in order, records give a default, and `auto` entries are
 * filled in.
 */
export const saferGamblingClassicApi = classicClient(saferGamblingClassicReplies, {
  getSelfLimits: classicPost(auto.session),
  updateSelfLimits: classicPost('limits', 'selfExclusionDuration', 'exclusionConfirmations', auto.session),
  getSelfLimitsHistory: classicPost('from', 'to', { firstResult: '0' }, { maxResults: '9999' }, auto.session),
})
