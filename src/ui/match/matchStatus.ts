import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'

/** A game's progress: "3rd Quarter" for the server's "Q3". A state without a translation shows as is. */
export function matchStatus({ scores }: EventNode): string {
  const status = scores?.status ?? ''
  const name = status.toLowerCase().replaceAll(' ', '_')
  return Globals.translate(`status.general.${name}`) || Globals.translate(`event.status.${name}`, status)
}
