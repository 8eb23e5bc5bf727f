/*
 * Sends real requests to a sandbox that reports to the LoadWatch made here, then reads its floods.
 * The test is one sequence on shared state: what was sent since the last press still counts in
 * later steps.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { LoadWatch } from './LoadWatch'

const segment = '/sportsbook/api/public/whats-my-segment'
const load = new LoadWatch()
let sandbox: Awaited<ReturnType<typeof sandboxForTests>>

beforeAll(async () => {
  sandbox = await sandboxForTests({ load })
})

afterAll(() => sandbox.close())

async function sendMany(count: number, send: (index: number) => Promise<unknown>) {
  // One at a time, so that kinds pass the limit in the order in which the test expects their
  // lines.
  for (let index = 0; index < count; index++) await send(index)
}

test('only what repeats itself without a press is a flood', async () => {
  const { site, post, control, listen } = sandbox
  await sendMany(20, (index) => fetch(`${site}/core/cms/page?route=/page${index}`))
  await sendMany(10, () => post(segment, {}))
  load.press()
  await sendMany(10, () => post(segment, {}))
  // Twenty different routes are twenty kinds, and the press splits the twenty equal posts into ten
  // and ten. Ten is still allowed; the eleventh makes a flood.
  expect(load.floods).toEqual([])

  // An id that is new each time makes no other request of it.
  await sendMany(12, (index) => post(segment, { requestId: `${index}aaaaaaaaaaaaaaaa` }))
  await control('maintenance', { on: true })
  await sendMany(11, () => fetch(`${site}/core/tree`))
  await control('maintenance', { on: false })
  const stream = await listen('/websocket')
  await sendMany(11, async () => stream.send({ Ping: {} }))
  await stream.next(({ Pong }) => Pong)
  await sendMany(11, () => fetch(`${site}/?visit`))
  stream.close()
  expect(load.floods.map((line) => line.replace(/[\d.]+ s /, ''))).toEqual([
    'flood, 12 times in without a press: node sent POST whatsMySegment {"requestId":"…"}',
    'flood, 11 times in without a press: node sent GET tree {}',
    'flood, 11 times in without a press: client sent /websocket {"Ping":{}}',
    'flood, 11 times in without a press: node sent GET /',
  ])
})
