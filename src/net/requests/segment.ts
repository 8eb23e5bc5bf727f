/*
 * Asks for the settings segment of a session, once per protocol, as bare tables from which clients
 * are built elsewhere.
 */
import { session } from '@/core/session'
import { path } from '@/core/url'
import { auto, classicGet } from '@/net/classicClient'
import { json, openPost } from '@/net/serviceClient'

export const segmentRequests = {
  // An omitted token means the current session's, read at each call; an empty one leaves the
  // header out.
  whatsMySegment: (brandId = '1', siteId = '', sessionToken = session.token) =>
    openPost('public', path`/whats-my-segment?brandId=${brandId}&siteId=${siteId}`, {
      headers: sessionToken ? { ...json, sessionToken } : json,
    }),
}

export const segmentClassicRequests = {
  whatsMySegment: classicGet({ brandId: '1' }, 'sessionToken'),
  getMenuLinks: classicGet(auto.segment),
}
