// The library's metadata is large: keep this module out of the stores that start with the app.
import { isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { diallingCodeOf } from '@/registration/lists/diallingCodes'

/** The number in E.164, or the text unchanged when it is no phone number. */
export function parsePhoneNumber(text = '', region?: string): string {
  const country = Globals.Features('registration.phoneCountryCode') || region || localeStore.countryCode
  return parsePhoneNumberFromString(text, isSupportedCountry(country) ? country : undefined)?.number ?? text
}

/** A stored number as it is shown for editing. */
export function withoutDiallingCode(number: string | undefined, country: string): string {
  const code = diallingCodeOf(country)
  return (code ? number?.replace(`+${code}`, '') : number) ?? ''
}
