import type { World } from '@sandbox/world/World'

/** A page's context. Its widgets may refer to the sport and competition in the route. */
export interface Place {
  world: World
  /** The site's base URL. */
  site: string
  /** The sport code in the route, or empty. */
  sport: string
  /** Ids from the sport down to the competition in the route: "3:1002:10003". */
  competition: string
}

/** "/sports/basketball/usa/pro-basketball/10003" gives basketball and competition 10003. */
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
