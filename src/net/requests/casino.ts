import { Constants } from '@/base/Constants'
import { path } from '@/core/url'
import { casinoReplies } from '@/net/replies/casino'
import { get, serviceClient, type Id, type Query } from '@/net/serviceClient'

const client = serviceClient(casinoReplies, {
  getCasinoGameUrl: (aggregator = '', gameId: Id, language = 'en', demo = false) =>
    get(
      'site',
      path`/${aggregator.toLowerCase()}/launch/start?language=${language}&extGameId=${gameId}&demo=${demo}` +
        (Constants.device.isIos && aggregator === 'PARIPLAY' ? '&isNativeIos=true' : ''),
    ),
  getOperatorId: () => get('baseApi', '/public/rgs/OGS/settings'),
  getLocalToken: (provider: string, further: Query = {}) =>
    get('baseApi', '/games/gameSessionToken', { query: { provider, ...further } }),
  closeRealityCheck: () => get('site', '/evolution/realitycheck/close'),
  getRecentlyPlayedGames: () => get('site', '/sportsbook/games/plays/recently'),
})

export const casinoApi = {
  ...client,
  /** Only one game provider needs it; for the others nothing is sent. */
  closeRealityCheck: (aggregator = '') => aggregator === 'EVOLUTION' && client.closeRealityCheck(),
}
