/** The base palette. Brands override it; tokens refer to it with "@". */
export const palette = {
  white: '#ffffff',
  black: '#000000',
  /** Betslip, sport slider and screen headers. */
  dark0: '#111111',
  /** Cards, rows and panels. */
  dark1: '#191919',
  /** Fields. */
  dark2: '#1e1e1e',
  /** Headings inside a card. */
  dark3: '#262626',
  /** Separators, quiet and disabled buttons. */
  dark4: '#333333',
  /** Prices in lists, the active sport. */
  dark5: '#403825',
  /** Suspended prices of the event page. */
  dark6: '#8a8477',
  /** Field borders. */
  dark7: '#7d7d7d',
  light0: '#f5f5f5',
  /** Prices of the event page. */
  light1: '#e2d8c2',
  /** Secondary text. */
  light2: '#b0b0b0',
  /** Placeholders. */
  light3: '#969696',
  whisperDarker: '#e4e4e4',
  grey: '#5c5c5c',
  /** Loading skeletons. */
  skeleton: '#2a2a2a',
  /** Behind the logo. */
  glow: '#2a2110',

  /** Links, live status, icons in lists. */
  goldText: '#d9bd7d',
  up: '#01ca6e',
  down: '#ff8a80',
  // Filled labels with white text.
  won: '#1a7a3c',
  lost: '#bf001d',
  cashedOut: '#1565c0',
  voided: '#5c5c5c',

  mainText: '#ffffff',
  secondaryText: '#b0b0b0',
  altText: '#969696',
  extraText: '#ffffff',
  /** The brand's own colour: "yours" or "go", never decoration. Text on it is black. */
  bc1: '#ac8c47',
}

type PaletteColor = keyof typeof palette

/** A colour of the palette ("@bc1") or a literal one. */
export type Color = `@${PaletteColor}` | `#${string}` | `rgba(${string})` | 'transparent'
