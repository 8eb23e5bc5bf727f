import { profiles } from '@sandbox/world/ClientSettings'
import type { World } from '@sandbox/world/World'
import { pageNames } from '@/base/routeTable'
import { modalStops, picksOf, routeStops, routesWithModal, tourist, visitor } from './stops'

/** The shown page's content, the topmost modal, or (`top`) that modal if there is one and else the whole screen. */
type Place = 'page' | 'modal' | 'top'

export interface Sight {
  text: string
  /** The text of an error state (test id `error-state`), if one shows. */
  error: string | undefined
  hasWebView: boolean
  isLoading: boolean
}

/** What the tour needs of a platform on which the app has started. */
export interface Guide {
  /** Calls a function with the running app's instance of a module. */
  run<Exports, Input>(
    load: () => Promise<Exports>,
    call: (exports: Exports, input: Input) => unknown,
    input?: Input,
  ): Promise<unknown>
  /** Undefined when nothing is there. */
  look(at: Place): Promise<Sight | undefined>
  /** Asks the topmost modal to close, as the back key does. */
  dismiss(): Promise<void>
  /** Closes an alert that the app itself has drawn, and says whether there was one. */
  answerAlert?(): Promise<boolean>
  /** The accessibility violations of the screen, where the platform can tell. */
  audit?(): Promise<string[]>
  /** The controls that have moved since the last call, after they could be pressed. */
  takeShifts?(): Promise<string[]>
}

/** The brand's own settings, then each profile of the sandbox. */
export const tours = [undefined, ...Object.keys(profiles)].map((profile) => ({
  name: `tour: ${profile ?? 'standard'}`,
  profile,
}))

const timeout = 15_000
const pause = () => new Promise((resolve) => setTimeout(resolve, 20))

function problemOf(sight: Sight | undefined, expected = ''): string | undefined {
  if (!sight) return 'did not open'
  if (sight.error !== undefined) return `shows an error: ${sight.error.slice(0, 200)}`
  if (sight.isLoading) return 'keeps loading'
  if (!sight.text.includes(expected)) return `does not show "${expected}"`
  return sight.text.trim() || sight.hasWebView ? undefined : 'is empty'
}

/** Waits until `check` finds no problem twice in a row, as a screen renders once before its effects start to load. */
async function settle(check: () => Promise<string | undefined>): Promise<string | undefined> {
  for (let end = Date.now() + timeout, good = 0; good < 2;) {
    await pause()
    const problem = await check()
    if (problem && Date.now() > end) return problem
    good = problem ? 0 : good + 1
  }
  return undefined
}

/** One run of the app through all its routes and app-wide modals. */
class Tour {
  readonly problems: string[] = []

  constructor(
    private guide: Guide,
    private world: World,
  ) {}

  async walk(): Promise<void> {
    this.world.prices = { ...this.world.prices, running: false }
    await this.inspect("The visitor's home page", 'page')
    await this.visitModals(visitor)

    await this.logIn(tourist)
    await this.visitBetslip()
    await this.visitRoutes()
    await this.visitModals(tourist)

    const others = new Set(Object.values(modalStops).map(({ username = tourist }) => username))
    for (const username of others) {
      if (username === visitor || username === tourist) continue
      await this.logIn(username)
      await this.visitModals(username)
    }
  }

  private async logIn(username: string): Promise<void> {
    await this.guide.run(
      () => import('@/core/session'),
      ({ session }) => session.end(),
    )
    await this.guide.run(
      () => import('@/session/login/loginStore'),
      ({ loginStore }, name) => loginStore.login(name, 'Sandbox123'),
      username,
    )
    const hasLoggedIn = await this.guide.run(
      () => import('@/session/account/accountStore'),
      ({ accountStore }) => accountStore.isValidSession,
    )
    if (!hasLoggedIn) throw new Error(`${username} could not log in`)
    // Some profiles ask for this declaration after every login. It has a stop of its own.
    await this.guide.run(
      () => import('@/session/compliance/fitToPlayStore'),
      ({ fitToPlayStore }) => fitToPlayStore.hide(),
    )
  }

  private async visitBetslip(): Promise<void> {
    // Soon after a login they give each bet on the slip another row.
    await this.guide.run(
      () => import('@/betslip/bonuses/promotionsStore'),
      ({ promotionsStore }) => promotionsStore.getPromotions(),
    )
    const picks = picksOf(this.world, 3)
    for (const [index, { id }] of picks.entries()) {
      await this.guide.run(
        async () => ({
          ...(await import('@/betslip/selectionController')),
          ...(await import('@/core/sports/nodeCache')),
        }),
        ({ selectionController, nodeCache }, selectionId) =>
          selectionController.pressPrice(nodeCache.getSelection(selectionId)),
        id,
      )
      if (index === 0) await this.inspect('The first pick', 'top')
    }
    await this.guide.run(
      () => import('@/betslip/betslipStore'),
      ({ betslipStore }) => betslipStore.openSlip(),
    )
    await this.inspect('The filled betslip', 'top', picks[0]!.team)
    await this.guide.run(
      () => import('@/core'),
      ({ core: { betslip } }) => {
        if (betslip.isOpen) betslip.onToggleBetslip()
        betslip.clear()
      },
    )
    await this.guide.run(
      () => import('@/betslip/betslipStore'),
      ({ betslipStore }) => betslipStore.toggleBetslipModal(false),
    )
    await this.expectNoModal('The filled betslip')
  }

  private async visitRoutes(): Promise<void> {
    // The home page comes again at the end, to lie beneath the modals.
    for (const name of [...pageNames, 'POPULAR' as const]) {
      const hasOpened = await this.guide.run(
        () => import('@/base/appStore'),
        ({ appStore }, target) => appStore.tryNavigate(target.name, target.params),
        { name, params: { ...routeStops[name]?.(this.world) } },
      )
      if (!hasOpened) this.problems.push(`${name} refuses its parameters`)
      else if (!routesWithModal.includes(name)) await this.inspect(name, 'page')
      else {
        await this.inspect(name, 'modal')
        await this.guide.dismiss()
        await this.expectNoModal(name)
      }
    }
  }

  private async visitModals(of: string): Promise<void> {
    for (const [name, stop] of Object.entries(modalStops)) {
      const { open, close, username = tourist } = stop
      if (username !== of) continue
      const load = stop.load as () => Promise<never>
      await this.guide.run(load, open)
      await this.inspect(`The modal ${name}`, 'modal')
      await (close ? this.guide.run(load, close) : this.guide.dismiss())
      await this.expectNoModal(`The modal ${name}`)
    }
  }

  private async inspect(stop: string, at: Place, expected?: string): Promise<void> {
    const problem = await settle(async () => problemOf(await this.guide.look(at), expected))
    const problems = problem ? [problem] : ((await this.guide.audit?.()) ?? [])
    problems.push(...((await this.guide.takeShifts?.()) ?? []))
    this.problems.push(...problems.map((each) => `${stop} ${each}`))
    if (await this.guide.answerAlert?.()) await this.inspect(stop, at, expected)
  }

  /** Ends the tour otherwise: the modal would be taken for each of the next ones. */
  private async expectNoModal(after: string): Promise<void> {
    const problem = await settle(async () => {
      await this.guide.answerAlert?.()
      const modal = await this.guide.look('modal')
      return modal && `${after} left a modal open: ${modal.text.slice(0, 200)}`
    })
    if (problem) throw new Error(problem)
  }
}

/** Fails with every stop that shows an error or nothing, keeps loading, or is not accessible. */
export async function takeTour(guide: Guide, world: World): Promise<void> {
  const tour = new Tour(guide, world)
  await tour.walk().catch((error: unknown) => tour.problems.push(String(error)))
  if (tour.problems.length) throw new Error(tour.problems.join('\n'))
}
