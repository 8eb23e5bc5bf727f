import * as flags from 'country-flag-icons/string/1x1'
import type { DrawnFlag } from './FlagIconModel'

/** The flags as SVG. */
export const flagImages: Record<DrawnFlag, string> = {
  ...flags,
  england: flags.GB_ENG,
  scotland: flags.GB_SCT,
  wales: flags.GB_WLS,
  kosovo: flags.XK,
}
