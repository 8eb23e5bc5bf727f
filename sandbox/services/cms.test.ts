/*
 * Checks the content pages as the app would see them: replies pass through the app's own
 * `readCmsPage`, and whatever it drops counts as a failure. The broadest test gathers the widgets
 * of all listed routes and follows their references to promotions, pictures, competitions and
 * selections. The rest cover the choice between a route and its fallbacks, values filled in from
 * the route, and partial delivery of the video.
 */
import { statSync } from 'node:fs'
import { join } from 'node:path'
import { sandboxForTests } from '@sandbox/test/client'
import { readCmsPage, type WidgetRecord } from '@/core/wire/wireCms'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  sandbox = await sandboxForTests()
})
afterAll(() => sandbox.close())

/**
 * `last` is sent as `static`, the third choice after the route and its fallback.
 */
const pageAt = async (route: string, fallback = '', last = '') => {
  const reply = await sandbox.ask(`/core/cms/page?${new URLSearchParams({ route, fallback, static: last })}`)
  const page = readCmsPage(reply)
  if (!page) throw new Error('no page')
  // The core must not drop any row or widget.
  expect(page.rows).toEqual(reply.rows)
  return { ...page, widgets: page.rows.flat() }
}

const routes = `home live allsports betlocal promotions sports/basketball sports/basketball/competitions
  sports/basketball/futures sports/basketball/competition/default sports/horse_racing casino casino/new casino/slots casino/jackpot casino/table live-casino
  social rgvideo termsandconditions privacypolicy responsible-gaming aboutus contactus faq gamerules cookies userpolicy
  licenses-page w9form spin-wheel-terms bonus-terms`.split(/\s+/)

test('every page has content, and everything its widgets refer to exists', async () => {
  const { world } = sandbox
  const widgets: WidgetRecord[] = []
  for (const route of routes) {
    // The fallback swaps the sport for `default`: `sports/basketball/futures` becomes
    // `/sports/default/futures`. Routes outside sports fall back to themselves.
    const page = await pageAt(`/${route}`, `/${route.replace(/^sports\/\w+/, 'sports/default')}`)
    // Fails if the page has no widgets or no skeleton; the route is in the array only so that the
    // failure message names it.
    expect([route, page.widgets.length, page.skeleton.length]).not.toContain(0)
    widgets.push(...page.widgets)
  }
  // Searching the JSON text finds references at any depth, whatever the widget type. The patterns
  // rely on the order and spelling of the keys, so renaming one could leave a check with nothing
  // to test.
  const all = JSON.stringify(widgets)
  const named = (pattern: RegExp) => [...new Set([...all.matchAll(pattern)].map(([, name = '']) => name))]

  // The first pattern captures the whole inside of a list, such as `501","502`, hence the split on
  // `","`. The second finds single ids from 500 to 599.
  const ids = [
    ...named(/"promotions":\["([^\]]*)"\]/g).flatMap((list) => list.split('","')),
    ...named(/"id":"(5\d\d)"/g),
  ]
  const { promotions } = await sandbox.ask(`/core/cms/promotions?ids=${ids.join()}`)
  // Equality also requires the promotions to come back in the order in which they were asked for.
  expect(promotions.map(({ id }: { id: string }) => id)).toEqual(ids)
  const pictures = [
    ...promotions.map(({ data }: { data: { imageUrl: string } }) => data.imageUrl),
    ...named(/"image":"([^"]*)"/g),
  ]
  // A missing file gives undefined instead of an exception, and an empty one gives 0; the filter
  // below reports both.
  const sizeOf = (name: string) => statSync(join(__dirname, '../files/images', name), { throwIfNoEntry: false })?.size
  expect(pictures.filter((name) => !sizeOf(name))).toEqual([])

  // Ids become text because the patterns capture text.
  const competitions = new Set(world.sports.competitions.map(({ record }) => String(record.id)))
  expect(named(/"nodeId":"(\d+)"/g).filter((id) => !competitions.has(id))).toEqual([])
  const boosts = named(/"selection":\{"id":"(\d+)"/g)
  // Without this minimum the next check would pass even if the pattern matched nothing.
  expect(boosts.length).toBeGreaterThan(10)
  expect(boosts.filter((id) => !world.sports.selections.has(Number(id)))).toEqual([])

  // Every widget type that the app renders appears on some page.
  expect([...new Set(widgets.map(({ type }) => type))].sort()).toEqual(
    `boostsSpecialsBets carousel casino casinoFilterBar chatRoom doubleRowWidget feeds heroWidget leaderboard leagueSchedule markdown
    promotion quickLinks recommended richText socialLinks sports sportsMenu tabs title tree videoLink`.split(/\s+/),
  )
})

test.each([
  ['a route in any letter case, with or without slashes', ['Home/'], '/home'],
  ['its fallback', ['/promotions/7', 'home'], '/home'],
  ['a built-in page', ['/sports/x/y/z/9', '/sports/x/nothing', 'competition'], '/competition'],
  ['no page', ['/nothing', '/constructor', '__proto__'], ''],
] as const)('serves %s', async (_, [route, fallback, last], served) => {
  const page = await pageAt(route, fallback, last)
  // When no candidate fits, the reply is still a readable page, with an empty `served` and no
  // rows.
  expect([page.served, page.rows.length > 0]).toEqual([served, served !== ''])
})

test('a page uses the sport and competition of its route', async () => {
  const league = sandbox.world.sports.competitions.find(({ record }) => record.name === 'Pro Basketball')!
  const path = `2:${league.categoryId}:${league.record.id}`
  const { widgets } = await pageAt(
    `/sports/basketball/usa/pro-basketball/${league.record.id}`,
    '/sports/basketball/competition/default',
  )
  // The page must have exactly these three widgets in this order; only their props may hold more
  // than is listed.
  expect(widgets.map(({ type, props }) => [type, props])).toMatchObject([
    ['title', {}],
    ['sports', { path: [path] }],
    ['leagueSchedule', { paths: [path] }],
  ])
  // The route says football, but the widget has to ask for the sport code SOCCER.
  const { widgets: football } = await pageAt('/sports/football', '/sports/default')
  expect(football.at(-1)?.props).toMatchObject({ sports: ['SOCCER'] })
})

test('the video supports range requests, which phones need', async () => {
  const [clip] = (await pageAt('/rgvideo')).widgets
  const link = clip?.props && 'link' in clip.props ? String(clip.props.link) : ''
  // Both ends of the range count, so this asks for four bytes. An MP4 file starts with a four-byte
  // length followed by the type `ftyp`, which shows that the right part was sent.
  const part = await fetch(link, { headers: { range: 'bytes=4-7' } })
  expect([part.status, part.headers.get('content-type'), await part.text()]).toEqual([206, 'video/mp4', 'ftyp'])
})
