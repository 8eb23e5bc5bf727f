/*
 * Sparse replies to the requests for segment settings and menu links, with the reading each should
 * give. The settings cases are written once and listed for both APIs, which must therefore agree.
 */
import { apiService } from '@/net/apiService'
import { sportsbookApi } from '@/net/sportsbookApi'
import type { LeastReplies } from './LeastReplies'

const settings = { clientSettings: [{ name: 'betslip.v2', value: true }, null, { name: 'a', value: 20 }] }
/**
 * The reading of the settings above: true becomes 'true', 20 becomes '20', and the null between
 * them is gone.
 */
const clientSettings = [
  { name: 'betslip.v2', value: 'true' },
  { name: 'a', value: '20' },
]
/**
 * Flags become booleans, but dobPhase stays the text '2'. A version that can't be read takes the
 * whole androidLatestApp with it, so isMandatory is not left standing without the version it
 * belongs to.
 */
const replies: LeastReplies['replies'] = [
  { form: 'bare', reply: { settings: {} }, reads: { settings: {} } },
  { form: 'wrapped', reply: { Result: { settings: {} } }, reads: { settings: {} } },
  { form: 'values that are no texts', reply: { settings }, reads: { settings: { clientSettings } } },
  { form: 'a channel as a text', reply: { channelId: '6', settings: {} }, reads: { channelId: 6 } },
  {
    form: 'flags as texts, and a language without more than its code',
    reply: {
      locales: [{ code: 'fr' }],
      settings: {
        registrationSettings: { acceptNERequired: 'false' },
        displaySettings: { dob: 'true', dobPhase: '2' },
      },
    },
    reads: {
      locales: [{ code: 'fr' }],
      settings: { registrationSettings: { acceptNERequired: false }, displaySettings: { dob: true, dobPhase: '2' } },
    },
  },
  {
    form: 'a version that can’t be read',
    reply: { settings: { mobileAppSettings: { androidLatestApp: { appVersion: {}, isMandatory: true } } } },
    reads: { settings: { mobileAppSettings: { androidLatestApp: null } } },
  },
]

export const segmentReplies: readonly LeastReplies[] = [
  { request: 'whatsMySegment', ask: () => apiService.whatsMySegment(), replies },
  {
    request: 'whatsMySegment of the classic API',
    ask: () => sportsbookApi.whatsMySegment(undefined, ''),
    replies,
  },
  {
    request: 'getMenuLinks',
    // An empty reply is filled in down to an empty list of links, and a null link is dropped.
    ask: () => sportsbookApi.getMenuLinks(),
    replies: [
      { form: 'no links', reply: {}, reads: { Result: { quickLinks: [] } } },
      {
        form: 'a link with no more than a title',
        reply: { Result: { quickLinks: [null, { route: { titles: [{ text: 'Help' }] } }] } },
        reads: { Result: { quickLinks: [{ route: { titles: [{ text: 'Help' }] } }] } },
      },
    ],
  },
]
