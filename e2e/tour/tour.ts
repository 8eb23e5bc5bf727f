import type { World } from '@sandbox/world/World'
import { pageNames } from '@/base/routeTable'
import { routeStops, type ModalStop } from './stops'

export interface Sight {
  text: string
  hasWebView: boolean
  isLoading: boolean
}

/** What the tour needs of a platform on which the app runs, logged in. */
export interface Guide {
  /** Calls a function with the running app's instance of a module. */
  run<Exports, Input>(
    load: () => Promise<Exports>,
    call: (exports: Exports, input: Input) => unknown,
    input?: Input,
  ): Promise<unknown>
  /** The shown page's content or the topmost modal; undefined without one. */
  look(at: 'page' | 'modal'): Promise<Sight | undefined>
}

const timeout = 20_000
const failure = /Something went wrong|could not be (loaded|found)|Try again/i
/** The page that reports a failed deposit has a "Try again" of its own. */
const failedDeposit = /(Deposit Failed.*?)Try again/s

const pause = () => new Promise((resolve) => setTimeout(resolve, 50))

function problemOf(sight: Sight | undefined): string | undefined {
  if (!sight) return 'did not open'
  if (failure.test(sight.text.replace(failedDeposit, '$1'))) return `shows an error: ${sight.text.slice(0, 200)}`
  if (sight.isLoading) return 'keeps loading'
  return sight.text.trim() || sight.hasWebView ? undefined : 'is empty'
}

async function inspect(guide: Guide, at: 'page' | 'modal'): Promise<string | undefined> {
  // Twice in a row: a screen renders once before its effects start to load.
  for (let end = Date.now() + timeout, good = 0; good < 2;) {
    await pause()
    const problem = problemOf(await guide.look(at))
    if (problem && Date.now() > end) return problem
    good = problem ? 0 : good + 1
  }
  return undefined
}

/** Opens every route of the table, and fails with all that show an error or nothing. */
export async function tourRoutes(guide: Guide, world: World): Promise<void> {
  const problems: string[] = []
  for (const name of pageNames) {
    const hasOpened = await guide.run(
      () => import('@/base/appStore'),
      ({ appStore }, target) => appStore.tryNavigate(target.name, target.params),
      { name, params: { ...routeStops[name]?.(world) } },
    )
    const problem = hasOpened ? await inspect(guide, 'page') : 'refuses its parameters'
    if (problem) problems.push(`${name} ${problem}`)
  }
  if (problems.length) throw new Error(problems.join('\n'))
}

export async function tourModal(guide: Guide, { load, open }: ModalStop): Promise<void> {
  await guide.run(load as () => Promise<never>, open)
  const problem = await inspect(guide, 'modal')
  if (problem) throw new Error(`The modal ${problem}`)
}
