// The library's metadata is large: keep this module out of the stores that start with the app.
import { isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { diallingCodeOf } from '@/registration/lists/diallingCodes'

const parse = (text: string, country: string) =>
  parsePhoneNumberFromString(text, isSupportedCountry(country) ? country : undefined)

/**
 * The number in E.164, or the text unchanged when it is no phone number. `region` is only a guess, such as the
 * customer's nationality, so a number that is valid in this market stays local.
 */
export function parsePhoneNumber(text = '', region?: string): string {
  const fixedCountry = Globals.Features('registration.phoneCountryCode')
  const local = parse(text, fixedCountry || localeStore.countryCode)
  const number = fixedCountry || !region || local?.isValid() ? local : parse(text, region)
  return number?.number ?? text
}

/** A stored number for a form that puts the country's code back. */
export function withoutDiallingCode(number: string | undefined, country: string): string {
  const code = diallingCodeOf(country)
  return (code ? number?.replace(`+${code}`, '') : number) ?? ''
}

/** For one that doesn't: the code is left out only where `parsePhoneNumber` adds the same. */
export function asTypedHere(number = '', country: string): string {
  const short = withoutDiallingCode(number, country)
  return parsePhoneNumber(short) === number ? short : number
}
