import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { accountStore, UNVERIFIED_STATUS } from '@/session/account/accountStore'
import { lazyView } from '@/ui/lazy/lazyView'

/** Their texts are not among those of the first page. */
const withAllTexts = (load: () => Promise<ComponentType>) =>
  lazyView(async () => (await Promise.all([load(), localeStore.loadWhole()]))[0], { kind: 'decoration' })

const VerifyNowButton = withAllTexts(
  async () => (await import('@/registration/identity/VerifyNowButton')).VerifyNowButton,
)
const RegistrationStatusBanner = withAllTexts(
  async () => (await import('@/registration/status/RegistrationStatusBanner')).RegistrationStatusBanner,
)

export const VerifyNowStrip = observer(() =>
  accountStore.registrationStatus === UNVERIFIED_STATUS && Globals.Features('registration.verifyNow') ? (
    <VerifyNowButton />
  ) : null,
)

/** Only a quick registration leaves more than these two for later. */
const isUnfinished = () =>
  accountStore.updateRegistration || (accountStore.emailConfirmationStatus !== '' && accountStore.unVerifiedEmailStatus)

export const RegistrationBannerStrip = observer(() =>
  accountStore.account && (Globals.Features('registration.quickReg') || isUnfinished()) ? (
    <RegistrationStatusBanner />
  ) : null,
)
