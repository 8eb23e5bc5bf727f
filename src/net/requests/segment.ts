import { sessionState } from '@/base/sessionState'
import { path } from '@/core/url'
import { auto, classicGet } from '@/net/classicClient'
import { json, openPost, session } from '@/net/serviceClient'

export const segmentRequests = {
  whatsMySegment: (brandId = '1', siteId = '') =>
    openPost('public', path`/whats-my-segment?brandId=${brandId}&siteId=${siteId}`, {
      headers: sessionState.sessionToken ? { ...json, ...session() } : json,
    }),
}

export const segmentClassicRequests = {
  whatsMySegment: classicGet({ brandId: '1' }, auto.session),
  getMenuLinks: classicGet(auto.segment),
}
