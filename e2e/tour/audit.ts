import axe from 'axe-core'
import type { Page } from 'playwright-core'

const options: axe.RunOptions = {
  runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
  rules: { 'label-content-name-mismatch': { enabled: true } },
  resultTypes: ['violations'],
  elementRef: true,
  selectors: false,
  // Frames hold other parties' pages. The frame elements themselves are checked.
  iframes: false,
}

/**
 * Runs in the page. Hashes each visible element with its ancestors: tags, classes, attribute names and own text. Digits
 * are left out, so that a clock or a price makes no difference.
 */
const fingerprints = `(() => {
  const found = new Set()
  const visit = (element, hash) => {
    if (!element.checkVisibility()) return
    const texts = [...element.childNodes].map((node) => node.nodeValue ?? '')
    const words = [...texts, element.ariaLabel, element.role].join('').replace(/[-+\\d]/g, '')
    const own = [element.tagName, element.getAttribute('class'), element.getAttributeNames(), words].join()
    for (let at = 0; at < own.length; at++) hash = (Math.imul(hash, 31) + own.charCodeAt(at)) | 0
    found.add(hash)
    for (const child of element.children) visit(child, hash)
  }
  visit(document.body, 0)
  return [...found]
})()`

/** Shared by all tours of a run: most pages are the same under most profiles, and axe-core is slow. */
const checked = new Set<number>()

/** The serious and critical WCAG 2.2 AA violations of the screen, unless all that it shows was checked before. */
export async function audit(page: Page): Promise<string[]> {
  // Half-way through a fade, any text lacks contrast.
  await page.waitForFunction(() =>
    document
      .getAnimations()
      .every(({ playState, effect }) => playState !== 'running' || effect?.getTiming().iterations === Infinity),
  )
  // So does a page's content while it is dimmed for a refresh.
  await page.locator('div[aria-busy=true]:visible').first().waitFor({ state: 'hidden' })
  const shown = await page.evaluate<number[]>(fingerprints)
  if (shown.every((each) => checked.has(each))) return []
  for (const each of shown) checked.add(each)

  if (!(await page.evaluate('"axe" in window'))) await page.evaluate(axe.source)
  return page.evaluate(async (runOptions) => {
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run(runOptions)
    return violations.flatMap(({ id, nodes }) =>
      nodes
        .filter(({ impact }) => impact === 'serious' || impact === 'critical')
        .map(({ element, failureSummary }) => {
          const tag = element?.outerHTML.split('>')[0]?.replaceAll(/ (class|style)="[^"]*"/g, '')
          return `violates ${id}: ${tag}>${element?.textContent.slice(0, 80)} | ${failureSummary}`.replaceAll(
            /\s+/g,
            ' ',
          )
        }),
    )
  }, options)
}
