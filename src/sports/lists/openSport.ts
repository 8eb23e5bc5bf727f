import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { core, type EventNode } from '@/core'

/** The page of a sport, by the path that its links have. */
export const openSport = (code: string): void => webToAppRoute(`/sports/${code.toLowerCase()}`)

interface CompetitionLink {
  id: string
  name: string
  sport: string
  catName?: string | undefined
  outrights?: boolean
}

/** The page of a competition. All ways to it share one key, so that it is one page. */
export function openCompetition({ id, name, sport, ...more }: CompetitionLink): void {
  const compName = core.sports.tree.getNodeName(id, name)
  Globals.navigate('Competition', { sport, compId: id, compName, ...more }, undefined, `comp_${sport}_${id}`)
}

/** The card of a race. */
export function openRace({ id, sport, compId, compName, catName }: EventNode): void {
  const params = { sport, compId, catName, compName, eventId: id }
  Globals.navigate('RacingCompetition', params, undefined, `comp_${sport}_${compId}`)
}
