import { followOutsideLinks } from '@/app/boot/followOutsideLinks'
import { loadAhead } from '@/app/boot/loadAhead'
import { appStore } from '@/base/appStore'
import { onFrameMounted } from '@/base/lifecycle'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { followHistory, openPath, restorePages, startPath } from './pageHistory'

let isStart = true

/**
 * Opens the page that the app was started with, or, when the frame returns after a spell without network or in
 * maintenance, the one that the customer had. `open` is called as soon as there is a page to show.
 */
export async function openFirstPage(open: () => void): Promise<void> {
  const path = isStart ? startPath() : ''
  const isRestored = isStart && restorePages()
  if (isStart) {
    followHistory()
    void loadAhead()
  }
  isStart = false
  const sessionIsKnown = onFrameMounted.run()
  followOutsideLinks(sessionIsKnown)
  void expectedCustomer.waitFor(sessionIsKnown)
  // An address may lead to a page that needs the customer's account.
  if (path) await sessionIsKnown
  const { visit } = appStore
  if (path && !isRestored) openPath(path)
  if (appStore.visit === visit) appStore.reopen()
  open()
}
