import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import { decodeOrKeep } from '@/core/url'
import { ApiBase, type Argument, type Operations, type Targets } from './ApiBase'
import type { ReplyReaders } from './replies/common'

/** A row of a classic table: its parameters, in the order in which callers pass them. */
export const classicGet = <const Args extends readonly Argument[]>(...args: Args) => ({ method: 'get', args }) as const
export const classicPost = <const Args extends readonly Argument[]>(...args: Args) =>
  ({ method: 'post', args }) as const

/** Decoded, because the request encodes it again. */
const geoToken = () => decodeOrKeep(session.geoToken)

/** Parameters that the client fills in. */
export const auto = {
  session: { sessionToken: () => session.token },
  geo: { hlxGeoToken: geoToken },
  app: { application: () => 'web-sportsbook' },
  segment: { locale: () => Globals.segment },
  channel: { channelId: () => Globals.channelId },
  device: { deviceContext: `site=MOBILE;os-type=${Constants.device.isIos ? 'IOS' : 'ANDROID'}` },
}

/** One operation for each row of `targets`. It resolves with a reply that has passed the check of the same name. */
export const classicClient = <Table extends Targets, Replies extends ReplyReaders>(replies: Replies, targets: Table) =>
  new ApiBase(targets, replies).operations as unknown as Operations<Table, Replies>
