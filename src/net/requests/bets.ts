import { Globals } from '@/base/Globals'
import { path } from '@/core/url'
import { isRecord } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { auto, classicPost } from '@/net/classicClient'
import { openGet, post, type Body } from '@/net/serviceClient'

/** The classic placement wraps the request in a single-member record. */
function placement(requestJson: string): Body {
  const request = parseJson(requestJson)
  if (isRecord(request) && isRecord(request.PlaceBetsRequest)) return request.PlaceBetsRequest
  throw new Error('No bets to place')
}

export const betsRequests = {
  placeBets: (requestJson: string, geolocationDetails: string) =>
    post('bets', path`/place?locale=${Globals.segment}`, {
      json: { ...placement(requestJson), geolocationDetails },
    }),
  getTeaserPrices: () => openGet('public', '/teaser/prices'),
  getTeaserMarkets: () => openGet('public', '/teaser/markets'),
}

export const betsClassicRequests = {
  placeBets: classicPost('bets', 'geolocationDetails', auto.session),
  getMaxAllowedBetStake: classicPost('bets', auto.session),
  saveBetslip: classicPost('bets', auto.session, auto.segment),
}
