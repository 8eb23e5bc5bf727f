import { colord } from 'colord'
import { betslipPackageColors } from './betslipPackageColors'

export const withOpacity = (color: string, opacity: number): string => colord(color).alpha(opacity).toRgbString()

const { bg2, collapsible, text, common } = betslipPackageColors

/** The same colour, lightened to be readable on the panel. */
export function textColorOn(color: string): string {
  const { h, s, l } = colord(color).toHsl()
  return colord({ h, s, l: Math.max(l, 30) }).toHex()
}

export const shades = {
  sectionHeader: collapsible.bg || colord(bg2).lighten(0.0118).toHex(),
  fieldFrame: withOpacity(text.faded, 0.79),
  /** A nearly opaque overlay for suspended bets. */
  suspended: colord(common.red).darken(0.382).alpha(0.9).toRgbString(),
}
