import { Globals } from '@/base/Globals'
import { displayTime } from '@/ui/format/displayTime'

/** Empty for a time that the server left out. */
export const formatTime = (time: number, pattern: string = Globals.Features('dateTimeFormat')): string =>
  Number.isFinite(time) ? displayTime(time).format(pattern) : ''
