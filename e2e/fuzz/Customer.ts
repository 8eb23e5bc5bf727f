/*
 * Finds controls by role, label or placeholder and acts on them, while the round it holds moves
 * the simulated clock. Every lookup ends in one search that lets time pass until a visible match
 * appears or throws, and the actions end by waiting for the app's replies, so calls can simply
 * follow one another.
 */
import type { Locator, Page } from 'playwright-core'
import type { Round } from './Round'

type Role = Parameters<Page['getByRole']>[0]

/** Uses the controls of the topmost modal or the page. Playwright's own waiting would not let the app's time pass. */
export class Customer {
  constructor(readonly round: Round) {}

  async open(route: string, params?: object): Promise<void> {
    await this.round.navigate(route, params)
    await this.round.settle()
  }

  async press(name: string | RegExp, role: Role = 'button'): Promise<void> {
    const control = await this.find((scope) => scope.getByRole(role, { name, exact: true, disabled: false }))
    // A dispatched click skips Playwright's checks that the element is still and uncovered, which
    // would wait in real time while the app's clock stands.
    await control.dispatchEvent('click')
    await this.round.waitForReplies()
  }

  /** By label or placeholder: a text, an option of a list, or `true` for a switch. */
  async enter(entries: Record<string, string | { option: string } | true>): Promise<void> {
    for (const [label, value] of Object.entries(entries)) {
      if (value === true) {
        await this.press(new RegExp(label), 'switch')
        continue
      }
      const fields = await this.findAll((scope) =>
        scope
          .getByLabel(label, { exact: true })
          .or(scope.getByPlaceholder(label, { exact: true }))
          .and(scope.locator('input, select, textarea')),
      )
      for (const field of await fields.all())
        if (typeof value === 'string') await field.fill(value, { force: true })
        else await field.selectOption({ label: value.option }, { force: true })
    }
    await this.round.waitForReplies()
  }

  private async find(locate: (scope: Locator) => Locator): Promise<Locator> {
    return (await this.findAll(locate)).first()
  }

  private async findAll(locate: (scope: Locator) => Locator): Promise<Locator> {
    // Matches come in document order, so `body` is last only when no modal is open.
    const controls = locate(this.round.journey.page.locator('body, [aria-modal]').last()).filter({ visible: true })
    // A control that is already there costs no step. Otherwise steps of 50, 100, 200 ms and so on,
    // up to 2,000, use up the limit in about ten when no reply is due.
    if ((await controls.count()) || (await this.round.until(() => controls.count(), 10_000))) return controls
    throw new Error(`No ${String(controls).split('.last().').at(-1)}`)
  }
}
