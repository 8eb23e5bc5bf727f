import type { Page } from 'playwright-core'

/** For each file of the app's code, as on a slow network: long enough for the layout without it to show. */
const delay = 250

/**
 * Runs in the page before the app. `takeShifts` returns each control that has moved by more than 10 points since the
 * last call, after it could be pressed. The browser reports neither what scrolls or slides nor what has just appeared.
 */
const watcher = `{
  const kinds = 'a, button, input, textarea, [role=button], [role=tab], [role=radio], [role=checkbox], [role=switch]'
  const pressable = ':is(' + kinds + '):not(:disabled, [aria-disabled=true])'
  const shifts = []
  const nameOf = (control) => (control.ariaLabel || control.textContent).replace(/\\d+/g, '').slice(0, 60)
  // Since when each control could be pressed. Lists reuse the views of one row for another, which has another name.
  const seen = new WeakMap()
  setInterval(async () => {
    const found = []
    for (const control of document.querySelectorAll(pressable)) {
      const name = nameOf(control)
      if (seen.get(control)?.name === name || !control.checkVisibility()) continue
      const sight = { name, at: Infinity }
      seen.set(control, sight)
      found.push(sight)
    }
    // Nobody can press what has not been drawn yet.
    if (found.length) await nextFrame()
    for (const sight of found) sight.at = performance.now()
  }, 50)
  const note = (entries) => {
    for (const { startTime, sources } of entries)
      for (const { node, previousRect, currentRect } of sources) {
        // Nothing is left of what has moved out of view.
        const distance = currentRect.height ? Math.round(currentRect.top - previousRect.top) : innerHeight
        if (Math.abs(distance) <= 10 || !previousRect.height) continue
        const element = node instanceof Element ? node : node?.parentElement
        const control = element?.closest(pressable) ?? element?.querySelector(pressable)
        const name = control?.checkVisibility() && nameOf(control)
        const before = seen.get(control)
        if (before && before.name === name && before.at < startTime) shifts.push('moves "' + name + '" by ' + distance + ' points')
      }
  }
  const observer = new PerformanceObserver((list) => note(list.getEntries()))
  observer.observe({ type: 'layout-shift', buffered: true })
  globalThis.takeShifts = () => {
    note(observer.takeRecords())
    return shifts.splice(0)
  }
  globalThis.nextFrame = () => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
}`

export const watchShifts = (page: Page) => page.addInitScript(watcher)

export async function slowDownCode(page: Page): Promise<void> {
  await watchShifts(page)
  await page.route(/\/js\//, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, delay))
    await route.continue()
  })
}

/** What has moved under the customer's finger since the last call. */
export const takeShifts = (page: Page) => page.evaluate<string[]>('takeShifts()')
