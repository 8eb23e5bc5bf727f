import { getCountries, getCountryCallingCode } from 'libphonenumber-js/min'

/** Members of a shared plan carry their area code too. The others differ from the library, or are missing there. */
const ownCodes = {
  AG: '+1-268',
  AI: '+1-264',
  AS: '+1-684',
  AX: '+358-18',
  BB: '+1-246',
  BM: '+1-441',
  BS: '+1-242',
  DM: '+1-767',
  DO: '+1-809 and 1-829',
  GD: '+1-473',
  GG: '+44-1481',
  GU: '+1-671',
  IM: '+44-1624',
  JE: '+44-1534',
  JM: '+1-876',
  KN: '+1-869',
  KY: '+1-345',
  LC: '+1-758',
  MP: '+1-670',
  MS: '+1-664',
  PN: '870',
  SX: '599',
  TC: '+1-649',
  TT: '+1-868',
  UM: '1',
  VA: '379',
  VC: '+1-784',
  VG: '+1-284',
  VI: '+1-340',
}

/** The library's other territories, whose numbers keep their code. */
const withoutCode = ['AC', 'PR', 'TA', 'XK']

/** Dialling codes by country. */
export const codes: Readonly<Record<string, string>> = {
  ...Object.fromEntries(
    getCountries()
      .filter((country) => !withoutCode.includes(country))
      .map((country) => [country, getCountryCallingCode(country)]),
  ),
  ...ownCodes,
}

/** The code in digits alone: "1246" for "+1-246", and the first where there are two. Empty for an unknown country. */
export const diallingCodeOf = (country: string): string =>
  /[\d-]+/.exec(codes[country] ?? '')?.[0].replaceAll('-', '') ?? ''
