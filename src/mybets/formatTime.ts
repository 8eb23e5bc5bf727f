import { Globals } from '@/base/Globals'
import { displayTime } from '@/ui/format/displayTime'

/** Empty for a time that the server left out. */
export const formatTime = (time: number | undefined, pattern: string = Globals.Features('dateTimeFormat')): string =>
  time === undefined ? '' : displayTime(time).format(pattern)
