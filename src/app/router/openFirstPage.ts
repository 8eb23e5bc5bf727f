import { prepareFeatures } from '@/app/boot/features'
import { followOutsideLinks } from '@/app/boot/followOutsideLinks'
import { homeContent } from '@/app/boot/homePage'
import { loadAhead } from '@/app/boot/loadAhead'
import { appStore } from '@/base/appStore'
import { onFrameMounted } from '@/base/lifecycle'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { followHistory, hasBrowserMoved, openPath, restorePages, startPath } from './pageHistory'

let isStart = true

/**
 * Opens the start page or, when the shell remounts after an outage or maintenance, the customer's previous page. `open`
 * is called as soon as there is a page to show.
 */
export async function openFirstPage(open: () => void): Promise<void> {
  const path = isStart ? startPath() : ''
  const isRestored = isStart && restorePages()
  if (isStart) {
    prepareFeatures()
    followHistory()
    void loadAhead()
  }
  isStart = false
  const sessionIsKnown = onFrameMounted.run()
  followOutsideLinks(sessionIsKnown)
  void expectedCustomer.waitFor(sessionIsKnown)
  // The URL may lead to a page that requires a login.
  if (path) await sessionIsKnown
  const { visit } = appStore
  if (path && !isRestored && !hasBrowserMoved()) openPath(path)
  if (appStore.visit === visit) appStore.reopen()
  await homeContent()
  open()
}
