import { parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { makeAutoObservable, runInAction } from 'mobx'
import { showError, showSuccess } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import { registrationClassicApi } from '@/net/requests/registration'
import { registrationStore } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'

export class AccountDetailsV2PM {
  readonly record = registrationStore.record
  isSendingLink = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get accountDetails() {
    const { kycInfo = {}, contactDetails = {} } = this.record.value ?? {}
    const { line1, line2, city, countryCode2, postcode } = contactDetails.address ?? {}
    const { phone1 = '', email1 = '' } = contactDetails
    const phone = parsePhoneNumberFromString(phone1)
    const verifiedEmail = !registrationProgress.unVerifiedEmailStatus
    const row = (name: string, value = '', mark?: 'valid' | 'invalid' | 'verify') => ({
      label: Globals.translate(`details.list.${name}`),
      value,
      mark,
    })
    return [
      row('username', accountStore.account?.username),
      row('id', String(accountStore.accountId ?? '')),
      row('name', kycInfo.firstName && `${kycInfo.firstName} ${kycInfo.surname ?? ''}`),
      row('currency', accountStore.currency),
      row('dob', kycInfo.dob),
      row('email', email1, verifiedEmail ? 'valid' : 'verify'),
      row(
        'mobile',
        phone ? `+${phone.countryCallingCode} ${phone.nationalNumber}` : phone1,
        phone?.isValid() ? 'valid' : 'invalid',
      ),
      row('address', (line1 || line2) && [line1, line2, city, countryCode2, postcode].filter(Boolean).join('\n')),
    ]
  }

  async fetch(): Promise<void> {
    await registrationStore.getRegisterationDetails()
  }

  async verifyEmail(): Promise<void> {
    if (this.isSendingLink) return
    this.isSendingLink = true
    const isCurrent = session.mark()
    // Any reply confirms it, also an empty one.
    const isSent = await registrationClassicApi.resendEmailConfirmationCodeAuthenticated().then(
      () => true,
      () => false,
    )
    runInAction(() => (this.isSendingLink = false))
    if (!isCurrent()) return
    if (isSent) showSuccess(Globals.translate('details.list.link_sent'))
    else showError(Globals.translate('details.list.link_not_sent'))
  }
}
