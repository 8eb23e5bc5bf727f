/*
 * Finds the flag code for a country name or a locale, and whether a brand's image should stand in
 * for a missing flag. The table of names is turned round once, when the module loads, and the
 * model then reads its code from that map or from the one by locale.
 */
import type { ImageStyle } from 'react-native'
import { Globals } from '@/base/Globals'
import { countriesByLocale } from '@/i18n/localeStore'
import { PropsModel } from '@/ui/binding/PropsModel'

export interface FlagIconProps {
  /** A country name, or a locale with `getByCode`. */
  country?: string
  /**
   * Changes the meaning of `country`: "sv" is then the Swedish locale and gives SE, although SV in
   * the table below is El Salvador.
   */
  getByCode?: boolean
  /** Side of the square. */
  size: number
  /** Sizes the fallback image. */
  style?: ImageStyle
}

const international = 'INT'

/** Country names as spelled in the sports tree, by flag code. */
const namesByFlag = {
  AE: ['uae', 'united arab emirates'],
  AL: ['albania'],
  AM: ['armenia'],
  AR: ['argentina'],
  AT: ['austria'],
  AU: ['australia'],
  AZ: ['azerbaijan'],
  BA: ['bosnia & herzegovina'],
  BD: ['bangladesh'],
  BE: ['belgium'],
  BG: ['bulgaria'],
  BH: ['bahrain'],
  BO: ['bolivia'],
  BR: ['brazil'],
  BY: ['belarus'],
  CA: ['canada'],
  CH: ['switzerland'],
  CI: ['ivory coast'],
  CL: ['chile'],
  CN: ['china'],
  CO: ['colombia'],
  CR: ['costa rica'],
  CY: ['cyprus'],
  CZ: ['czech republic'],
  DE: ['germany'],
  DK: ['denmark'],
  DZ: ['algeria'],
  EC: ['ecuador'],
  EE: ['estonia'],
  EG: ['egypt'],
  ES: ['spain'],
  FI: ['finland'],
  FO: ['faroe islands'],
  FR: ['france'],
  GB: ['united kingdom', 'northern ireland'],
  GE: ['georgia'],
  GI: ['gibraltar'],
  GR: ['greece'],
  GT: ['guatemala'],
  HK: ['hong kong'],
  HN: ['honduras'],
  HR: ['croatia'],
  HU: ['hungary'],
  ID: ['indonesia'],
  IE: ['ireland'],
  IL: ['israel'],
  IN: ['india'],
  IR: ['iran'],
  IS: ['iceland'],
  IT: ['italy'],
  JM: ['jamaica'],
  JO: ['jordan'],
  JP: ['japan'],
  KE: ['kenya'],
  KR: ['korea republic', 'republic of korea'],
  KW: ['kuwait'],
  KZ: ['kazakhstan'],
  LB: ['lebanon'],
  LT: ['lithuania'],
  LU: ['luxembourg'],
  LV: ['latvia'],
  MA: ['morocco'],
  MD: ['moldova'],
  ME: ['montenegro'],
  MK: ['macedonia'],
  MT: ['malta'],
  MX: ['mexico'],
  MY: ['malaysia'],
  NI: ['nicaragua'],
  NL: ['netherlands'],
  NO: ['norway'],
  NZ: ['new zealand'],
  OM: ['oman'],
  PA: ['panama'],
  PE: ['peru'],
  PH: ['philippines'],
  PK: ['pakistan'],
  PL: ['poland'],
  PS: ['palestine'],
  PT: ['portugal'],
  PY: ['paraguay'],
  QA: ['qatar'],
  RO: ['romania'],
  RS: ['serbia'],
  RU: ['russia'],
  SA: ['saudi arabia'],
  SE: ['sweden'],
  SG: ['singapore'],
  SI: ['slovenia'],
  SK: ['slovakia'],
  SV: ['el salvador'],
  TH: ['thailand'],
  TN: ['tunisia'],
  TR: ['turkey'],
  TT: ['trinidad and tobago'],
  TZ: ['tanzania'],
  UA: ['ukraine'],
  UG: ['uganda'],
  US: ['usa', 'united states'],
  UY: ['uruguay'],
  UZ: ['uzbekistan'],
  VE: ['venezuela'],
  VN: ['vietnam'],
  ZA: ['south africa'],
  ZW: ['zimbabwe'],
  england: ['england'],
  scotland: ['scotland'],
  wales: ['wales'],
  kosovo: ['kosovo'],
  [international]: ['international', 'soccer'],
}

type FlagCode = keyof typeof namesByFlag
/**
 * The international code has no drawing; `FlagIcon` shows a globe for it and passes on only the
 * rest.
 */
export type DrawnFlag = Exclude<FlagCode, typeof international>

/**
 * One entry for each name, so "usa" and "united states" both lead to US. Names in the table must
 * be in lower case, as the lookup lowers its input, and must not repeat, as the later code would
 * win. A map also finds nothing for "constructor".
 */
const countries = new Map(Object.entries(namesByFlag).flatMap(([code, names]) => names.map((name) => [name, code])))

export class FlagIconModel extends PropsModel<FlagIconProps> {
  /** Undefined for a name or locale without a flag. */
  get code(): FlagCode | undefined {
    const { country = '', getByCode } = this.props
    const name = country.toLowerCase()
    // Only a lookup by name treats an empty country as international. With `getByCode` the empty
    // text is looked up like any other.
    const code = getByCode ? countriesByLocale.get(name) : name ? countries.get(name) : international
    // The compiler can't check this cast: the locale map must hold only codes that are keys of
    // `namesByFlag`.
    return code as FlagCode | undefined
  }

  /** The brand may supply a fallback image for everything without a flag. */
  get hasDefaultFlag(): boolean {
    // International counts as having no flag here, although `code` is set: "Soccer" gives INT and
    // may get the image. For "usa" the feature is not even read.
    return (!this.code || this.code === international) && Boolean(Globals.Features('events.hasDefaultFlag'))
  }
}
