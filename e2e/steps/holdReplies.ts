import type { Page } from 'playwright-core'

/** The server carries out these requests at once, but their replies wait until the returned function is called. */
export async function holdReplies(page: Page, url: string): Promise<() => void> {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(url, async (route) => {
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
  })
  return release
}
