import { core } from '@/core'

/**
 * Of a path of up to four ids: sport, two levels of the tree, event. "Basketball, NBA, Gulls @ Tides", as far as it is
 * known. Rejects when the event can't be read.
 */
export async function placeName(path: string): Promise<string> {
  const [sportId = '', first = '', second = '', eventId] = path.split(':')
  const { tree, getEvents } = core.sports
  const names = [tree.getSportById(sportId), tree.getNodeById(first), tree.getNodeById(second)].map(
    (node) => node?.name,
  )
  if (eventId) names.push((await getEvents({ filters: [{ field: 'id', values: [eventId] }] }))[0]?.name)
  return names.filter(Boolean).join(', ')
}
