import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { registrationProgress, UNVERIFIED_STATUS } from '@/session/account/registrationProgress'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'

/** Their texts are not among those of the first page. */
const withAllTexts = (load: () => Promise<ComponentType>, loading: () => ReactNode) =>
  lazyView(async () => (await Promise.all([load(), localeStore.loadWhole()]))[0], { kind: 'decoration', loading })

const VerifyNowButton = withAllTexts(
  async () => (await import('@/registration/identity/VerifyNowButton')).VerifyNowButton,
  () => placeholder(44),
)
const RegistrationStatusBanner = withAllTexts(
  async () => (await import('@/registration/status/RegistrationStatusBanner')).RegistrationStatusBanner,
  () => placeholder(50),
)

const needsCheck = () =>
  registrationProgress.registrationStatus === UNVERIFIED_STATUS && Globals.Features('registration.verifyNow') === true

/** Only a quick registration leaves more than these two for later. */
const isUnfinished = () =>
  Globals.Features('registration.quickReg') ||
  registrationProgress.updateRegistration ||
  registrationProgress.unVerifiedEmailStatus

export const VerifyNowStrip = observer(() => {
  const { strips } = expectedCustomer
  if (!(strips ? strips.includes('verify') : needsCheck())) return null
  return needsCheck() ? <VerifyNowButton /> : placeholder(44)
})

export const RegistrationBannerStrip = observer(() => {
  if (registrationProgress.isBannerOpen && isUnfinished()) return <RegistrationStatusBanner />
  return registrationProgress.awaitsBanner || expectedCustomer.strips.includes('banner') ? placeholder(50) : null
})
