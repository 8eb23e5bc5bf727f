import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { when } from 'mobx'
import {
  core,
  type BoostsWidget,
  type CarouselWidget,
  type CmsPageModel,
  type SportsWidget,
  type TreeWidget,
} from '@/core'
import { options } from '@/core/test/fakeBackend'

// The sandbox's real pages: every widget gets its content.

let sandbox: Sandbox

beforeAll(async () => {
  sandbox = await startTestSandbox()
  await core.init({
    ...options,
    domain: `localhost:${sandbox.port}`,
    amazonS3Url: `${sandbox.world.site}/s3/velmora/images`,
  })
  await when(() => core.sportWS.isConnected() && core.sports.tree.Sports.length > 0, { timeout: 5000 })
})

afterAll(async () => {
  core.ticker.run(false)
  core.sportWS.socket.stop()
  await sandbox.close()
})

async function widgetsOf(page: CmsPageModel) {
  const widgets = page.mainLayout.rows.flatMap((row) => row.widgets)
  await Promise.all(widgets.map((widget) => widget.initialize()))
  expect(widgets.filter(({ failed }) => failed)).toEqual([])
  return <T>(type: string) => widgets.filter((widget) => widget.type === type) as T[]
}

test('home: banners, big games, in-play games, priced boosts and upcoming games', async () => {
  const on = await widgetsOf(await core.cms.getPage('/home'))
  const [carousel] = on<CarouselWidget>('carousel')
  expect(carousel?.activePromotions.length).toBe(3)
  for (const { promotion } of carousel?.activePromotions ?? [])
    expect((await fetch(promotion.data.imageUrl ?? '')).headers.get('content-type')).toBe('image/webp')

  const [big, live, next] = on<SportsWidget>('sports')
  expect(big?.events.every(({ isInplay, keyMarkets }) => !isInplay && keyMarkets.length === 3)).toBe(true)
  expect(live?.events.length).toBeGreaterThan(0)
  expect(live?.events.every(({ isInplay, sport }) => isInplay && sport === live.selectedSportCode)).toBe(true)
  expect(next?.groups?.length).toBeGreaterThan(0)

  const [boosts] = on<BoostsWidget>('boostsSpecialsBets')
  expect(boosts?.tabs.length).toBe(3)
  expect(boosts?.paths.every(({ markets: [market] }) => market?.isAcca)).toBe(true)
})

test('a sport, its leagues and one of them', async () => {
  const sport = await widgetsOf(await core.cms.getPage('/sports/basketball', '/sports/default'))
  const [games] = sport<SportsWidget>('sports')
  games?.onMarketFilterChange('BASKETBALL:FT:ML')
  expect([games?.selectedSportCode, games?.marketTypes?.length]).toEqual(['BASKETBALL', 1])
  void games?.loadMore()

  const leagues = await widgetsOf(
    await core.cms.getPage('/sports/basketball/competitions', '/sports/default/competitions'),
  )
  const league = leagues<TreeWidget>('tree')[0]?.leagues[0]
  const page = await core.cms.getPage(league?.url ?? '', '/sports/basketball/competition/default', 'competition')
  const [list] = (await widgetsOf(page))<SportsWidget>('sports')
  expect(list?.competition).toBe(league)
  expect(list?.events.every(({ compId, outright }) => compId === league?.id && !outright)).toBe(true)
})

test('the racing page', async () => {
  const [races] = (await widgetsOf(await core.cms.getPage('/sports/horse_racing', '/sports/default')))<SportsWidget>(
    'sports',
  )
  const days = new Set(races?.events.map(({ eventTime }) => new Date(eventTime).toDateString()))
  expect([races?.selectedSportCode, days.size >= 3]).toEqual(['HORSE_RACING', true])
})
