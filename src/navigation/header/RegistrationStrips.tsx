/*
 * Wraps two lazily loaded views so that each follows a state from headerStrips: 'none' takes no
 * room, 'kept' holds the height with a placeholder, and 'open' mounts the view.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { localeStore } from '@/i18n/localeStore'
import { headerStrips } from '@/session/account/headerStrips'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'

/** Their texts are not among those of the first page. */
function strip(place: () => 'open' | 'kept' | 'none', height: number, load: () => Promise<ComponentType>) {
  // Both loads run side by side, and only the view is passed on once the texts are there too.
  const loadWithTexts = async () => (await Promise.all([load(), localeStore.loadWhole()]))[0]
  const Content = lazyView(loadWithTexts, { kind: 'decoration', loading: () => placeholder(height) })
  // The place is a function so that it is read inside the observer; a plain value would be fixed
  // when the module loads.
  return observer(() => {
    if (place() === 'none') return null
    return place() === 'open' ? <Content /> : placeholder(height)
  })
}

export const VerifyNowStrip = strip(
  () => headerStrips.verify,
  44,
  async () => (await import('@/registration/identity/VerifyNowButton')).VerifyNowButton,
)
export const RegistrationBannerStrip = strip(
  () => headerStrips.banner,
  50,
  async () => (await import('@/registration/status/RegistrationStatusBanner')).RegistrationStatusBanner,
)
