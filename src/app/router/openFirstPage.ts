import { prepareFeatures } from '@/app/boot/features'
import { followOutsideLinks } from '@/app/boot/followOutsideLinks'
import { homeContent } from '@/app/boot/homePage'
import { loadAhead } from '@/app/boot/loadAhead'
import { appStore } from '@/base/appStore'
import { onFrameMounted } from '@/base/lifecycle'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { followHistory, startPath } from './pageHistory'

let isStart = true

/**
 * Opens the start page or, when the frame mounts again, the customer's previous page. `open` is called as soon as there
 * is a page to show.
 */
export async function openFirstPage(open: () => void): Promise<void> {
  const isFirst = isStart
  isStart = false
  if (isFirst) {
    prepareFeatures()
    void loadAhead()
  }
  const sessionIsKnown = onFrameMounted.run()
  const customerIsKnown = expectedCustomer.waitFor(sessionIsKnown)
  followOutsideLinks(customerIsKnown)
  // The URL may lead to a page that requires a login.
  if (isFirst && startPath()) await customerIsKnown
  const { navigationCounter } = appStore
  if (isFirst) followHistory()
  if (appStore.navigationCounter === navigationCounter) appStore.reopen()
  await homeContent()
  open()
}
