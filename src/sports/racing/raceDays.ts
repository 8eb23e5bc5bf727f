import { Globals } from '@/base/Globals'
import { core, type EventNode } from '@/core'
import { groupsBy } from '@/core/groupsBy'
import { displayTime, isSameDay } from '@/ui/format/displayTime'

export const TABS = { TODAY: 0, TOMORROW: 1, FUTURE: 2 } as const

interface Country {
  name: string
  /** The flag's lookup key. */
  flag: string
  order?: number
}

/** Names and order of the racecourse countries. */
export const COUNTRY_CODES = new Map<string, Country>([
  ['EN', { name: 'UK', flag: 'UNITED KINGDOM', order: 0 }],
  ['WA', { name: 'Wales', flag: 'WALES' }],
  ['SC', { name: 'Scotland', flag: 'SCOTLAND' }],
  ['IR', { name: 'Ireland', flag: 'IRELAND', order: 1 }],
  ['AU', { name: 'Australia', flag: 'AUSTRALIA' }],
  ['DB', { name: 'Dubai Spring Festival', flag: 'UAE' }],
  ['FR', { name: 'France', flag: 'FRANCE' }],
  ['DE', { name: 'Germany', flag: 'GERMANY' }],
  ['HK', { name: 'Hong Kong', flag: 'HONG KONG' }],
  ['IT', { name: 'Italy', flag: 'ITALY' }],
  ['JA', { name: 'Japan', flag: 'JAPAN' }],
  ['SG', { name: 'Singapore', flag: 'SINGAPORE' }],
  ['ZA', { name: 'South Africa', flag: 'SOUTH AFRICA' }],
  ['US', { name: 'USA', flag: 'USA', order: 2 }],
])

export interface Meeting {
  /** Id of the competition. */
  key: string
  title: string
  /** Soonest first. */
  events: EventNode[]
  weighting: number
}

/** Infinity minus Infinity is NaN. */
const compare = (a: number, b: number) => (a === b ? 0 : a - b)

const byTime = (a: EventNode, b: EventNode) => a.eventTime - b.eventTime

/** Numeric ids in order, before all others. */
const idOrder = ({ key }: Meeting) => (/^\d+$/.test(key) ? Number(key) : Infinity)

/** The races of one day or of all, by country and, within it, by meeting. */
export function racesByCountry(races: readonly EventNode[], isOneDay: boolean) {
  const countries = groupsBy(races, ({ countryCode }) => countryCode.toUpperCase()).map(([key, events]) => {
    const { name, flag, order = Infinity } = COUNTRY_CODES.get(key) ?? { name: key, flag: key }
    const day = isOneDay ? `, ${displayTime(events[0]?.eventTime).format('Do MMM')}` : ''
    const comps = groupsBy(events, ({ compId }) => compId)
      .map(([compId, list]): Meeting => ({
        key: compId,
        title: (isOneDay ? list[0]?.catName : list[0]?.compName) ?? '',
        events: list.toSorted(byTime),
        weighting: core.sports.tree.competitions.get(compId)?.weighting ?? Infinity,
      }))
      .sort((a, b) => compare(a.weighting, b.weighting) || compare(idOrder(a), idOrder(b)))
    return { key, title: name + day, flag, comps, order }
  })
  return countries.sort((a, b) => compare(a.order, b.order))
}

/** Today, tomorrow and the day after. Races of other days are in none of them. */
export function raceDays(races: readonly EventNode[]) {
  const now = displayTime()
  const names = [Globals.translate('date.today'), Globals.translate('date.tomorrow'), now.add(2, 'day').format('dddd')]
  return Object.values(TABS).map((value) => {
    const day = now.add(value, 'day')
    return {
      value,
      name: names[value] ?? '',
      /** The races of that calendar day. */
      events: races.filter(({ eventTime }) => isSameDay(displayTime(eventTime), day)),
    }
  })
}
