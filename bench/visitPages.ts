// Opens every page ten times: how soon each shows its content, and whether the heap grows from round to round.
import { startSandbox } from '@sandbox/server'
import { chromium, type CDPSession } from 'playwright-core'
import { pageNames } from '@/base/routeTable'
import { logIn } from '../e2e/steps/session'
import { routeStops } from '../e2e/tour/stops'
import { findChromium } from '../scripts/chromium.mjs'

const rounds = 10

type Kind = 'clock' | 'processor' | 'confirmed'

/**
 * Runs in the page, so it is text: the milliseconds until another page has laid out its content. A title or tabs above
 * a skeleton or a spinner don't count, so the time includes the server's replies where the page has to wait for them.
 */
const timeToContent = (hash: string) => `(async () => {
  const shown = () => [...document.querySelectorAll('main')].findLast((main) => main.checkVisibility({ visibilityProperty: true }))
  const isInView = (element) => element.getBoundingClientRect().top < innerHeight
  const isLoading = (main) => [...main.querySelectorAll('[role=progressbar]:not([aria-valuenow])')].some(isInView)
  const before = shown()
  const start = (window.openedAt = performance.now())
  location.hash = ${JSON.stringify(hash)}
  for (;;) {
    await new Promise((resolve) => setTimeout(resolve))
    const main = shown()
    const hasContent = main && main !== before && !isLoading(main) && (main.innerText.trim() || main.querySelector('iframe'))
    const passed = performance.now() - start
    if (hasContent || passed > 2000) return { clock: passed, isDimmed: Boolean(main?.querySelector('div[aria-busy=true]')) }
  }
})()`

/** Content from an earlier visit shows dimmed until the server confirms it. Counts from the same start. */
const timeToConfirm = `(async () => {
  const isDimmed = () => [...document.querySelectorAll('div[aria-busy=true]')].some((view) => view.checkVisibility({ visibilityProperty: true }))
  while (isDimmed() && performance.now() - openedAt < 2000) await new Promise((resolve) => setTimeout(resolve))
  return performance.now() - openedAt
})()`

/** Milliseconds that the page's main thread has worked; unlike the clock, it stands still while others use the core. */
async function processorTime(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics')
  return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
}

interface HeapSnapshot {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } }
  nodes: number[]
}

/** Megabytes of the heap without compiled code, which keeps growing for as long as more functions become hot. */
async function dataSize(session: CDPSession): Promise<number> {
  const chunks: string[] = []
  const keep = ({ chunk }: { chunk: string }) => void chunks.push(chunk)
  session.on('HeapProfiler.addHeapSnapshotChunk', keep)
  await session.send('HeapProfiler.takeHeapSnapshot')
  session.off('HeapProfiler.addHeapSnapshotChunk', keep)
  const { snapshot, nodes } = JSON.parse(chunks.join('')) as HeapSnapshot
  const { node_fields: fields, node_types: types } = snapshot.meta
  const [type, size] = [fields.indexOf('type'), fields.indexOf('self_size')]
  // "native" is the browser's own memory, outside the heap.
  const leftOut = ['code', 'native'].map((name) => types[0].indexOf(name))
  let bytes = 0
  for (let at = 0; at < nodes.length; at += fields.length)
    if (!leftOut.includes(nodes[at + type]!)) bytes += nodes[at + size]!
  return bytes / 2 ** 20
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!

function summary(pages: { name: string; time: number }[]): string {
  const slowest = pages.toSorted((a, b) => b.time - a.time).slice(0, 4)
  const named = slowest.map(({ name, time }) => `${name} ${time.toFixed(0)} ms`)
  return `median ${median(pages.map(({ time }) => time)).toFixed(0)} ms; slowest ${named.join(', ')}`
}

const growth = (sizes: number[]) =>
  `${(sizes.at(-1)! / sizes[0]!).toFixed(2)} times (MB: ${sizes.map((size) => size.toFixed(1)).join(' ')})`

async function main(web: string) {
  const sandbox = await startSandbox({ quiet: true, web })
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    const session = await page.context().newCDPSession(page)
    await session.send('Performance.enable', { timeDomain: 'threadTicks' })
    await logIn({ page, home: `http://localhost:${sandbox.port}/` })

    // The launcher has no content of its own: it opens a game over the page before it.
    const names = pageNames.filter((name) => name !== 'CASINO_GAME_LAUNCHER' && name !== 'POPULAR')
    const times = new Map([...names, 'POPULAR' as const].map((name) => [name, [] as Record<Kind, number>[]]))
    const heaps: number[] = []
    const data: number[] = []
    for (let round = 0; round < rounds; round++) {
      for (const [name, own] of times) {
        const params = Object.entries({ ...routeStops[name]?.(sandbox.world) })
        const query = new URLSearchParams(params.map(([key, value]) => [key, String(value)]))
        const before = await processorTime(session)
        const { clock, isDimmed } = await page.evaluate<{ clock: number; isDimmed: boolean }>(
          timeToContent(`#/${name}?${query}`),
        )
        const processor = (await processorTime(session)) - before
        const confirmed = isDimmed ? await page.evaluate<number>(timeToConfirm) : clock
        // The first round loads the code.
        if (round) own.push({ clock, processor, confirmed })
        await page.waitForTimeout(round ? 100 : 300)
      }
      await page.waitForTimeout(1000)
      await session.send('HeapProfiler.collectGarbage')
      heaps.push((await session.send('Runtime.getHeapUsage')).usedSize / 2 ** 20)
      if (round === 0 || round === rounds - 1) data.push(await dataSize(session))
    }

    const by = (kind: Kind) =>
      summary([...times].map(([name, own]) => ({ name, time: median(own.map((time) => time[kind])) })))
    console.log(`Pages         first content of ${times.size} pages: ${by('clock')}
              processor time until then: ${by('processor')}
              until the server has confirmed dimmed content: ${by('confirmed')}
              heap after ${rounds} rounds against after one: ${growth(heaps)}
              without compiled code: ${growth(data)}`)
  } finally {
    await browser.close()
    await sandbox.close()
  }
}

void main(process.argv[2]!)
