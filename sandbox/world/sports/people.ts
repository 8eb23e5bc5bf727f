/*
 * Invents the sides of events: teams with a roster for their sport, and single competitors without
 * one. Names, ratings and shares are drawn from the `Random` passed in, so adding or reordering
 * draws changes what later draws return.
 */
import type { Random } from '@sandbox/world/Random'
import { rosters } from './marketRows'
import type { Player, Side } from './model'
import { firstNames, surnames } from './names'

const letters = (name: string) => name.replace(/[^a-z]/gi, '').toUpperCase()

/** The name without its town: "Gulls" of "Harbor City Gulls". */
const shortName = (name: string) => name.split(' ').at(-1) ?? name

export function players(sport: string, random: Random): Player[] {
  const names = random.shuffled(surnames)
  const before = new Map<string, number>()
  return (rosters[sport] ?? []).map((role, i) => {
    const earlier = before.get(role) ?? 0
    before.set(role, earlier + 1)
    const initial = random.pick(firstNames).slice(0, 1)
    // Each earlier player in the same role costs 0.25: with draws of 0.9, three players in one
    // role get 0.9, 0.65 and 0.4. The floor is 0.25.
    return { name: `${initial}. ${names[i]}`, role, share: Math.max(0.25, random.between(0.8, 1) - earlier * 0.25) }
  })
}

export function team(name: string, shortest: string, sport: string, deviation: number, random: Random): Side {
  return {
    participant: { name, names: { shortName: shortName(name), veryShortName: shortest } },
    rating: random.normal(0, deviation),
    players: players(sport, random),
  }
}

/** A player or fighter, for individual sports. */
export function person(random: Random): Side {
  const surname = random.pick(surnames)
  const first = random.pick(firstNames)
  return {
    participant: {
      name: `${first} ${surname}`,
      names: { shortName: `${first.slice(0, 1)}. ${surname}`, veryShortName: letters(surname).slice(0, 3) },
    },
    rating: random.normal(0, 0.5),
    players: [],
  }
}

/** Three-letter codes, unique within a competition. */
export function shortestNames(names: readonly string[]): string[] {
  const taken = new Set<string>()
  return names.map((name) => {
    const all = letters(shortName(name)) + letters(name)
    let code = all.slice(0, 3)
    // On a clash the third letter moves along: if GUL is taken, "Bay Gulls" tries GUL again with
    // the second L, then gets GUS.
    for (let i = 3; taken.has(code) && i < all.length; i++) code = all.slice(0, 2) + all.charAt(i)
    taken.add(code)
    return code
  })
}
