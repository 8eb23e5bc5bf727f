/*
 * Classic GET rows for the root ladder and event search.
 */
import { auto, classicGet } from '@/net/classicClient'

export const sportsClassicRequests = {
  getRootLadder: classicGet(),
  searchEvents: classicGet({ sport: '' }, 'searchText', auto.segment),
}
