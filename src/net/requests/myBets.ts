import { path, serialize } from '@/core/url'
import { auto, classicClient, classicPost } from '@/net/classicClient'
import { myBetsClassicReplies, myBetsReplies } from '@/net/replies/myBets'
import { post, remove, serviceClient, sessionHeader, type Body, type Id } from '@/net/serviceClient'

export const myBetsApi = serviceClient(myBetsReplies, {
  calculateCashout: (betIds: readonly Id[]) =>
    post('api', '/calculateCashout', {
      text: serialize({ betIds }),
      headers: { Accept: 'application/json', ...sessionHeader() },
    }),
  cashoutBet: (requestId: string, request: Body & { betId: Id; selectionId: Id; geolocationDetails: string }) =>
    post(
      'bets',
      path`/cashout/${request.betId}/${request.selectionId}?geolocationDetails=${request.geolocationDetails}`,
      { json: request, query: { requestId } },
    ),
  autoCashout: (request: Body) => post('baseApi', '/cashout/preorder', { json: request }),
  resetAutoCashout: (betId: Id) => remove('baseApi', path`/cashout/preorder?betId=${betId}`),
  validateBetswapOpenBets: (betIds: readonly string[]) =>
    post('betSwap', '/api/bets/validate/sell', { json: { betIds } }),
})

export const myBetsClassicApi = classicClient(myBetsClassicReplies, {
  getOpenBets: classicPost('excludeChildBets', auto.session, auto.channel, auto.segment),
  getClosedBets: classicPost('from', 'to', auto.channel, auto.segment, auto.session),
})
