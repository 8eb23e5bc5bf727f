import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { accountStore, UNVERIFIED_STATUS } from '@/session/account/accountStore'
import { lazyView } from '@/ui/lazy/lazyView'
import { room } from '@/ui/lazy/room'

/** Their texts are not among those of the first page. */
const withAllTexts = (load: () => Promise<ComponentType>, loading: () => ReactNode) =>
  lazyView(async () => (await Promise.all([load(), localeStore.loadWhole()]))[0], { kind: 'decoration', loading })

const VerifyNowButton = withAllTexts(
  async () => (await import('@/registration/identity/VerifyNowButton')).VerifyNowButton,
  () => room(44),
)
const RegistrationStatusBanner = withAllTexts(
  async () => (await import('@/registration/status/RegistrationStatusBanner')).RegistrationStatusBanner,
  () => accountStore.isBannerOpen && room(50),
)

export const VerifyNowStrip = observer(() =>
  accountStore.registrationStatus === UNVERIFIED_STATUS && Globals.Features('registration.verifyNow') ? (
    <VerifyNowButton />
  ) : null,
)

/** Only a quick registration leaves more than these two for later. */
const isUnfinished = () =>
  accountStore.updateRegistration || (accountStore.emailConfirmationStatus !== '' && accountStore.unVerifiedEmailStatus)

export const RegistrationBannerStrip = observer(() => {
  if (accountStore.awaitsBanner) return room(50)
  const isShown = accountStore.account && (Globals.Features('registration.quickReg') || isUnfinished())
  return isShown ? <RegistrationStatusBanner /> : null
})
