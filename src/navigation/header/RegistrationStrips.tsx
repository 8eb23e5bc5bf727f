import { observer } from 'mobx-react-lite'
import { useEffect, type ComponentType, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { accountStore, UNVERIFIED_STATUS } from '@/session/account/accountStore'
import { expectedCustomer } from '@/session/login/expectedCustomer'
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
  () => room(50),
)

const needsCheck = () =>
  accountStore.registrationStatus === UNVERIFIED_STATUS && Globals.Features('registration.verifyNow') === true

export const VerifyNowStrip = observer(() => {
  if (needsCheck()) return <VerifyNowButton />
  return !accountStore.account && expectedCustomer.strip === 'verify' ? room(44) : null
})

/** Only a quick registration leaves more than these two for later. */
const isUnfinished = () => accountStore.updateRegistration || accountStore.unVerifiedEmailStatus

export const RegistrationBannerStrip = observer(() => {
  const { strip } = expectedCustomer
  const isShown = accountStore.isBannerOpen && (Globals.Features('registration.quickReg') === true || isUnfinished())
  const shown = isShown ? 'banner' : needsCheck() ? 'verify' : ''
  useEffect(() => {
    if (!strip) expectedCustomer.noteStrip(shown)
  }, [strip, shown])
  if (isShown) return <RegistrationStatusBanner />
  return accountStore.awaitsBanner || strip === 'banner' ? room(50) : null
})
