import { Favourites } from './favourites'

jest.mock('@/platform/devWarn')

test.each([
  ['["g1"]', ['g1', 'g2', 'g3']],
  ['broken', ['g2', 'g3']],
])('a tab keeps the games that another has marked; stored before: %s', async (before, after) => {
  let stored = before
  const tabs = [new Favourites(), new Favourites()] as const
  for (const tab of tabs)
    tab.setStorage(
      async (text) => (stored = text),
      async () => stored,
    )
  const [one, other] = tabs
  await other.readFromStorage()
  const toggle = async (tab: Favourites, rgsGameId: string) => {
    tab.toggleFavouriteGame({ rgsGameId })
    await new Promise(setImmediate)
    return JSON.parse(stored) as unknown
  }
  await toggle(one, 'g2')
  expect(await toggle(other, 'g3')).toEqual(after)
  expect(await toggle(other, 'g3')).toEqual(after.slice(0, -1))
})

test('a list that could not be read is not replaced by the one game that was just marked', async () => {
  const save = jest.fn(async () => {})
  const load = jest.fn(async () => '["g1"]').mockRejectedValueOnce(new Error('The storage is busy'))
  const games = new Favourites()
  games.setStorage(save, load)
  for (const rgsGameId of ['g2', 'g3']) games.toggleFavouriteGame({ rgsGameId })
  await new Promise(setImmediate)
  expect(games.rgsGameId).toEqual(['g2', 'g3'])
  expect(save.mock.calls).toEqual([['["g1","g3"]']])
})
