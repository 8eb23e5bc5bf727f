import type { Journey } from '../journey'

/** Web servers give the app at every path; the sandbox has other pages there. */
export async function serveAppEverywhere({ page, home }: Journey): Promise<void> {
  await page.route(`${home}en-us/**`, async (route) => route.fulfill({ response: await route.fetch({ url: home }) }))
  // Chromium takes a page from here for one of another network, which needs permission to reach the sandbox.
  await page.context().grantPermissions(['local-network-access'])
}
