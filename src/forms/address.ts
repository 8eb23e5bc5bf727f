import { Globals } from '@/base/Globals'

// The iOS keyboard types a curly apostrophe.
const words = /^[0-9a-z\u00c0-\u017e,\-'’.]+(\s+[0-9a-z\u00c0-\u017e,\-'’.]+)*$/i

const matches = (text: string, pattern: RegExp | string | false) => (pattern ? new RegExp(pattern) : words).test(text)

export const isStreet = (text: string): boolean => matches(text, Globals.Features('regEx.customStreetRegEx'))

export const isCity = (text: string): boolean => matches(text, Globals.Features('regEx.customCityRegEx'))

/** The server knows five-digit ZIP codes; browsers fill in ZIP+4 too. */
export const withoutZipExtension = (text: string): string => text.replace(/^\s*(\d{5})-?\d{4}\s*$/, '$1')
