import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { core, type EventNode } from '@/core'

/** Opens a sport's page by its link path. */
export const openSport = (code: string): void => webToAppRoute(`/sports/${code.toLowerCase()}`)

interface CompetitionLink {
  id: string
  name: string
  sport: string
  catName?: string | undefined
  outrights?: boolean
}

/** Opens a competition's page. All callers use the same key, so that they reach the same page. */
export function openCompetition({ id, name, sport, ...more }: CompetitionLink): void {
  const compName = core.sports.tree.getNodeName(id, name)
  Globals.navigate('Competition', { sport, compId: id, compName, ...more }, undefined, `comp_${sport}_${id}`)
}

/** Opens a race card. */
export function openRace({ id, sport, compId, compName, catName }: EventNode): void {
  const params = { sport, compId, catName, compName, eventId: id }
  Globals.navigate('RacingCompetition', params, undefined, `comp_${sport}_${compId}`)
}
