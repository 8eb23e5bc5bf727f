import { auto, classicPost } from '@/net/classicClient'
import { openGet } from '@/net/serviceClient'

export const betsRequests = {
  getTeaserPrices: () => openGet('public', '/teaser/prices'),
  getTeaserMarkets: () => openGet('public', '/teaser/markets'),
}

export const betsClassicRequests = {
  saveBetslip: classicPost('bets', auto.session, auto.segment),
}
