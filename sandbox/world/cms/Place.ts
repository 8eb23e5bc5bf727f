import type { World } from '@sandbox/world/World'

/** What a page is made for. Its widgets may speak of the sport and the competition that the customer came for. */
export interface Place {
  world: World
  /** Address of the operator's site. */
  site: string
  /** Code of the sport in the route asked for, empty without one. */
  sport: string
  /** Ids from the sport down to the competition in the route: "3:1002:10003". */
  competition: string
}

/** "/sports/basketball/usa/pro-basketball/10003" speaks of basketball and of that competition. */
export function placeOf(world: World, site: string, route: string): Place {
  const [, segment = '', ...below] = /(?:^|\/)sports?\/(.*)/.exec(route)?.[1]?.match(/^([^/]*)(.*)$/) ?? []
  const code = segment.toUpperCase().replaceAll('-', '_')
  const id = Number(below.join('').split('/').at(-1))
  const found = id ? world.sports.competitions.find(({ record }) => record.id === id) : undefined
  return {
    world,
    site,
    sport: found?.rules.code ?? (code === 'FOOTBALL' ? 'SOCCER' : code),
    competition: found ? `${found.rules.id}:${found.categoryId}:${found.record.id}` : '',
  }
}
