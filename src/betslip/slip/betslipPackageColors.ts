import { isRecord, mergeLayers, type Layer } from '@/config/mergeLayers'

const defaults = {
  /** Panel, closed tab and keypad. */
  bg1: '#111111',
  /** Fields, footer and the strips with the remove buttons. */
  bg2: '#1e1e1e',
  /** Disabled controls and separators. */
  bg3: '#333333',
  /** The accent, then further colours for the events of one bet. */
  brands: { b1: '#ac8c47', b2: '#01ca6e', b3: '#f3e5ab', b4: '#006d5b', b5: '#87ceeb' },
  common: { red: '#ff0500', green: '#01ca6e', blue: '#499dd0', white: '#ffffff', black: '#000000' },
  text: { primary: '#ffffff', primaryInverted: '#000000', secondary: '#b0b0b0', faded: '#969696' },
  /** Section headers; when empty, a shade lighter than the fields. */
  collapsible: { bg: '' },
}

type BetslipColors = typeof defaults

function colorsOfHost(): Layer<BetslipColors> {
  const { hlxComponents } = globalThis as { hlxComponents?: unknown }
  const colors = isRecord(hlxComponents) ? hlxComponents.colors : undefined
  return isRecord(colors) ? (colors as Layer<BetslipColors>) : {}
}

/** The slip has its own palette, which a host can override before the app starts. */
export const betslipPackageColors = mergeLayers<BetslipColors>(defaults, colorsOfHost())
