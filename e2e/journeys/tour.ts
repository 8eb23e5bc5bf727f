import type { Page } from 'playwright-core'
import { journey } from '../journey'
import { exposeExports } from '../steps/appExports'
import { audit } from '../tour/audit'
import { slowDownCode, takeShifts } from '../tour/shifts'
import { takeTour, tours, type Guide } from '../tour/tour'

const selectors = { page: 'main', modal: '[aria-modal]', top: 'body, [aria-modal]' }

const guideOf = (page: Page): Guide => ({
  // What moves in the next two frames does so in answer to the call.
  run: (_load, call, input) =>
    page.evaluate(`(async () => {
      const result = await (${call})(appExports, ${JSON.stringify(input)})
      await nextFrame()
      await nextFrame()
      takeShifts()
      return result === true
    })()`),
  look: (at) =>
    page.evaluate((selector) => {
      const root = [...document.querySelectorAll<HTMLElement>(selector)].findLast((each) => each.checkVisibility())
      const errors = [...(root?.querySelectorAll<HTMLElement>('[data-testid=error-state]') ?? [])]
      return (
        root && {
          text: root.innerText,
          error: errors.find((each) => each.checkVisibility())?.innerText,
          hasWebView: root.querySelector('iframe') !== null,
          isLoading: [...root.querySelectorAll('[aria-label=Loading]')].some((each) => each.checkVisibility()),
        }
      )
    }, selectors[at]),
  // Not the keyboard's Escape, which a focused frame would get.
  dismiss: () => page.dispatchEvent('body', 'keyup', { key: 'Escape' }),
  answerAlert: () =>
    page.evaluate(() => {
      const button = document.querySelector<HTMLElement>('[role=alertdialog] button')
      button?.click()
      return button !== null
    }),
  audit: () => audit(page),
  takeShifts: () => takeShifts(page),
})

for (const { name, profile } of tours)
  journey(
    name,
    async ({ page, home, sandbox }) => {
      await page.addInitScript(exposeExports)
      await slowDownCode(page)
      await page.goto(home)
      await page
        .getByRole('button', { name: / [+-]\d+$/ })
        .first()
        .waitFor()
      // Modals would take most of the tour's time to slide in and out.
      const devTools = await page.context().newCDPSession(page)
      await devTools.send('Animation.setPlaybackRate', { playbackRate: 20 })
      await page.evaluate('appExports.startLateFeatures()')
      await takeTour(guideOf(page), sandbox.world)
    },
    { world: { profile }, browser: { reducedMotion: 'reduce', deviceScaleFactor: 1 } },
  )
