import { Globals } from '@/base/Globals'

export const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** "ICE_HOCKEY" is "Hockey"; a code without a translation shows as words. */
export function formatSport(code: string): string {
  const name = code.toLowerCase()
  return Globals.translate(`sport.name.${name}`, name.split('_').map(capitalised).join(' '))
}

export function shortenText(text: string, length: number): string {
  const letters = [...text]
  if (letters.length <= length) return text
  return `${letters
    .slice(0, length - 1)
    .join('')
    .trimEnd()}…`
}

const shortName = 12

/** "Harbor City Gulls" is "HC Gulls": the last word alone could be ambiguous within a league ("United"). */
export function shortenTeamName(name: string): string {
  const words = name.trim().split(/\s+/)
  if (name.length <= shortName || words.length === 1) return name
  const initials = words.slice(0, -1).map((word) => word.charAt(0).toUpperCase())
  return `${initials.join('')} ${words.at(-1)}`
}

const columnLabels = new Map([
  ['A', '1'],
  ['AH', '1'],
  ['X', 'Draw'],
  ['D', 'Draw'],
  ['DRAW', 'Draw'],
  ['B', '2'],
  ['BH', '2'],
])

/** The heading of a price column. Types that are words ("Draw", "Over") are their own label. */
export const setSelectionType = (type: string): string => columnLabels.get(type) ?? type

/** A title as a translation key segment: "Live Casino" is "liveCasino". */
export function removeSpacesCamelCaseString(title: string): string {
  const joined = title.trim().split(/\s+/).map(capitalised).join('')
  return joined.charAt(0).toLowerCase() + joined.slice(1)
}

export const pluralise = (word: string, count: number): string => (count === 1 ? word : `${word}s`)
