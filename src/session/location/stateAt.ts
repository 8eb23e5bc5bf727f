import { domainStore } from '@/config/domainStore'
import type { Coordinates } from '@/platform/location/location'

/** The first of the brand's states that contains this position, or empty. Polygons load on first use. */
export async function stateAt(
  { latitude, longitude }: Coordinates,
  served: readonly { code: string }[] = domainStore.locations,
): Promise<string> {
  const [{ booleanPointInPolygon }, { statePolygons }] = await Promise.all([
    import('@turf/boolean-point-in-polygon'),
    import('./statePolygons'),
  ])
  const isInside = (code: string) => {
    const outline = statePolygons[code]
    return outline && booleanPointInPolygon([longitude, latitude], { type: 'Polygon', coordinates: [outline] })
  }
  return served.find(({ code }) => isInside(code))?.code ?? ''
}
