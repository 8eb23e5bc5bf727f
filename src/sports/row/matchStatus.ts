import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'

/** How far a game is: "3rd Quarter" for the operator's "Q3". A state without a text of its own shows as it comes. */
export function matchStatus({ scores }: EventNode): string {
  const status = scores?.status ?? ''
  const name = status.toLowerCase().replaceAll(' ', '_')
  return Globals.translate(`status.general.${name}`) || Globals.translate(`event.status.${name}`, status)
}
