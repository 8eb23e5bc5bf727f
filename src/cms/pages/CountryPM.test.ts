/*
 * Visits the same country twice, each time with a new CountryPM, to check that the second visit
 * starts from the lists the first one filled.
 */
import { match, settle, startCore, type Replies } from '@/core/test/fakeBackend'
import { CountryPM } from './CountryPM'

test("an earlier visit's games show at once, marked as refreshing until they have loaded again", async () => {
  const replies: Replies = { events: { events: [match()] } }
  await startCore(replies)
  const visit = () => new CountryPM({ params: { countryId: '1001' } })
  const shown = (pm: CountryPM) => [pm.isRefreshing, ...pm.widgets.flatMap(({ events }) => events.map(({ id }) => id))]

  const first = visit()
  first.fetch()
  expect(shown(first)).toEqual([false])
  await settle()
  expect(shown(first)).toEqual([false, '7'])

  // The backend now has only game 8, so the 7 seen right after `fetch` must come from the earlier
  // visit.
  replies.events = { events: [match({ id: 8, markets: [] })] }
  const second = visit()
  second.fetch()
  expect(shown(second)).toEqual([true, '7'])
  await settle()
  expect(shown(second)).toEqual([false, '8'])
})
