import type { Page } from 'playwright-core'
import { journey, type Journey } from '../journey'
import { modalStops, tourist } from '../tour/stops'
import { tourModal, tourRoutes, type Guide } from '../tour/tour'

/**
 * Runs before the bundle and notes each module as Metro's `__d` defines it. `appExports.loginStore` is then that export
 * of whichever loaded module has one, and the app needs no hook for tests.
 */
const exposeExports = `{
  const modules = []
  let define
  const noting = (factory, ...rest) => define((...args) => (modules.push(args[4]), factory(...args)), ...rest)
  Object.defineProperty(globalThis, '__d', { get: () => define && noting, set: (value) => (define = value) })
  globalThis.appExports = new Proxy({}, {
    get: (_, name) => modules.find(({ exports }) => exports && Object.hasOwn(exports, name))?.exports[name],
  })
}`

const guideOf = (page: Page): Guide => ({
  async run(_load, call, input) {
    await page.evaluate('appExports.startLateFeatures()')
    return page.evaluate(`(async () => (await (${call})(appExports, ${JSON.stringify(input)})) === true)()`)
  },
  async look(at) {
    const roots = at === 'page' ? page.locator('main:visible') : page.getByRole('dialog')
    return roots.evaluateAll((elements) => {
      const root = elements.at(-1) as HTMLElement | undefined
      return (
        root && {
          text: root.innerText,
          hasWebView: root.querySelector('iframe') !== null,
          isLoading: root.querySelector('[aria-label=Loading]') !== null,
        }
      )
    })
  },
})

async function logIn({ page, home }: Journey, username: string): Promise<void> {
  await page.addInitScript(exposeExports)
  await page.goto(home)
  await page.getByRole('button', { name: 'LOGIN' }).first().click()
  const modal = page.getByRole('dialog', { name: 'Log In' })
  await modal.getByLabel('Username').fill(username)
  await modal.getByLabel('Password', { exact: true }).fill('Sandbox123')
  await page.keyboard.press('Enter')
  await page.getByLabel('Password', { exact: true }).waitFor({ state: 'detached' })
}

journey('tour: every route', async (journey) => {
  await logIn(journey, tourist)
  await tourRoutes(guideOf(journey.page), journey.sandbox.world)
})

for (const [name, stop] of Object.entries(modalStops))
  journey(`tour: the modal ${name}`, async (journey) => {
    await logIn(journey, stop.username)
    await tourModal(guideOf(journey.page), stop)
  })
