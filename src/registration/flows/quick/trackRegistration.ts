import { Platform } from 'react-native'
import { segmentTracker } from '@/base/tracking/segmentTracker'
import { localeStore } from '@/i18n/localeStore'
import { registrationStore } from '@/registration/store/registrationStore'

const campaignParams = ['utm_campaign', 'utm_content', 'utm_medium', 'utm_source', 'utm_term']
/** The tracker learns who the customer is from the login. */
const afterLogin = 1000

/** Reports a new account with the campaign that brought it. The link counts only once. */
export function trackRegistration(offer: string): void {
  const params = registrationStore.registerParams ?? {}
  const properties = {
    platform: Platform.OS,
    country_code: localeStore.countryCode,
    ...(params.paffid && { affiliateID: Number(params.paffid) }),
    ...Object.fromEntries(campaignParams.filter((name) => params[name]).map((name) => [name, params[name]])),
    ...(offer && { welcomeoffer_group: offer }),
  }
  registrationStore.set({ registerParams: undefined })
  setTimeout(() => segmentTracker.trackEvent('Registration Succeeded', properties), afterLogin)
}
