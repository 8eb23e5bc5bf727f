import { act, render, screen, within } from '@testing-library/react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { basketball, liveEvent } from '@/sports/test/liveEvent'
import { eventsListRows } from './eventsListRows'
import { SubTitlePM } from './SectionHeaderPMs'
import { MarketsHeaderV2, SubTitle } from './sectionHeaders'

beforeAll(async () => {
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  await startCore()
  const texts: Record<string, string> = enUs
  Globals.install({ codes: Globals, texts: (key) => texts[key], language: 'en-us', oddsType: 'MONEYLINE' })
  appStore.features = overrideFeatures({ events: { eventsRowV2: false } })
})

const soccerMarkets = () => core.sports.tree.getSportByCode('SOCCER')!.keyMarkets

test.each([
  ['a title and the columns', { title: 'Today', showHorizontalSubHeader: true }, 57],
  ['a title alone', { title: 'Today' }, 34],
  ['no title', { showHorizontalSubHeader: true }, 30],
])('the height with %s', (_, props, height) => {
  expect(new SubTitlePM({ data: [liveEvent()], markets: soccerMarkets(), ...props }).headerHeight).toBe(height)
})

test('a group of rows is headed by its market and columns', () => {
  render(<SubTitle data={[liveEvent()]} markets={soccerMarkets()} title="Today" showMarketData />)
  expect(screen.getByText('Today')).toBeTruthy()
  expect(screen.getByText('Match Result')).toBeTruthy()
  expect(screen.getByText('1')).toBeTruthy()
})

test.each([
  ['OPEN', 'England - Évents Cup', true],
  ['INPLAY', 'Soccer - Évents Cup', false],
] as const)('a group of %s games is headed "%s"', async (state, text, isLink) => {
  const { container } = render(<MarketsHeaderV2 firstEvent={liveEvent({ state })} />)
  await act(() => jest.advanceTimersByTimeAsync(100)) // the flag
  const name = within(container).getByText(text)
  expect(name.closest('[role=button]') !== null).toBe(isLink)
})

test('brands without the price grid have a header for each section and one for its rows', () => {
  const data = [liveEvent(), liveEvent({ compId: basketball })]
  const rows = eventsListRows('list', { groups: [{ title: 'Tonight', data }], verticalLayout: true })
  expect(rows.map(({ key }) => key.replace(/\d{7}/, 'event'))).toEqual([
    'list 0 header',
    'list 0 0 title',
    'list 0 0 event',
    'list 0 0 event',
  ])
  expect(rows.at(-1)?.height).toBeUndefined()
})
