// What the made-up games are built from. A slot's name is a word of its palette and a word of its motif.

export interface Palette {
  words: readonly string[]
  /** The background, from top to bottom. */
  sky: readonly [string, string]
  /**
   * In each row of `palettes` this is lighter than both sky colors, so it stands out wherever it
   * lies on the gradient. Keep that contrast in a new row.
   */
  accent: string
}

/**
 * No word occurs in two rows, so the palette word in a name points back to exactly one set of
 * colors. Each sky runs from a lighter top to a darker bottom.
 */
export const palettes: readonly Palette[] = [
  { words: ['Copper', 'Sunset', 'Desert'], sky: ['#f79e4a', '#7a2a12'], accent: '#ffb35c' },
  { words: ['Emerald', 'Jade', 'Forest'], sky: ['#12915f', '#052e24'], accent: '#3fe0a0' },
  { words: ['Moonlit', 'Sapphire', 'Winter'], sky: ['#23407a', '#070d20'], accent: '#6fb1ff' },
  { words: ['Scarlet', 'Garnet', 'Ember'], sky: ['#d7263d', '#55091a'], accent: '#ff7d8c' },
  { words: ['Velvet', 'Twilight', 'Orchid'], sky: ['#55309e', '#120a2e'], accent: '#c29bff' },
  { words: ['Lagoon', 'Tidal', 'Arctic'], sky: ['#25b5cb', '#0a4560'], accent: '#8ff0ff' },
  { words: ['Neon', 'Coral', 'Carnival'], sky: ['#ff5fa2', '#55197a'], accent: '#ffa3d1' },
  { words: ['Gilded', 'Onyx', 'Velmora'], sky: ['#5f4a1f', '#0f0d09'], accent: '#f0c75e' },
  { words: ['Silver', 'Misty', 'Stormy'], sky: ['#7189a6', '#1a2433'], accent: '#b8d4f5' },
]

/**
 * The key identifies a motif, the theme does not: `peaks` and `ship` are both Adventure, `seven`
 * and `bell` both Classic, `comet` and `rocket` both Space. With 16 motifs and 9 palettes of three
 * words each, there are 48 times 27, or 1,296, pairs of words.
 */
export const slotMotifs = {
  peaks: { theme: 'Adventure', words: ['Canyon', 'Summit', 'Ridge'] },
  owl: { theme: 'Animals', words: ['Owl', 'Watch', 'Feathers'] },
  lanterns: { theme: 'Festival', words: ['Lanterns', 'Parade', 'Glow'] },
  seven: { theme: 'Classic', words: ['Sevens', 'Streak', 'Deluxe'] },
  gem: { theme: 'Gems', words: ['Vault', 'Facets', 'Carats'] },
  comet: { theme: 'Space', words: ['Comet', 'Trail', 'Meteor'] },
  fish: { theme: 'Ocean', words: ['Reef', 'Fins', 'Shoal'] },
  crown: { theme: 'Royal', words: ['Crown', 'Throne', 'Regent'] },
  cherries: { theme: 'Fruit', words: ['Orchard', 'Harvest', 'Cherries'] },
  pyramid: { theme: 'Ancient', words: ['Dunes', 'Tomb', 'Dynasty'] },
  clover: { theme: 'Luck', words: ['Clover', 'Meadow', 'Charm'] },
  bell: { theme: 'Classic', words: ['Bells', 'Chimes', 'Belfry'] },
  rocket: { theme: 'Space', words: ['Liftoff', 'Orbit', 'Booster'] },
  coins: { theme: 'Riches', words: ['Mint', 'Hoard', 'Ducats'] },
  ship: { theme: 'Adventure', words: ['Voyage', 'Harbor', 'Sails'] },
  lotus: { theme: 'Nature', words: ['Lotus', 'Garden', 'Petals'] },
} as const

/**
 * These keys must stay distinct from those of `slotMotifs`, because `Motif` merges both sets and
 * could not tell two equal ones apart.
 */
export const tableMotifs = {
  cards: { theme: 'Cards', words: ['Blackjack', 'Baccarat', 'Poker'] },
  roulette: { theme: 'Wheel', words: ['Roulette', 'Wheel', 'Zero'] },
  dice: { theme: 'Dice', words: ['Craps', 'Sic Bo', 'Dice'] },
} as const

/**
 * Follows the two objects, so a new row extends it without an edit here. Annotating either object
 * as a record with string keys would widen this type and lose the check for misspelled motifs.
 */
export type Motif = keyof typeof slotMotifs | keyof typeof tableMotifs

export const studios = [
  'Bramblewick',
  'Fernhollow Games',
  'Kitewright',
  'Marrowgate Studio',
  'Oxbow & Finch',
  'Tallowmere',
  'Wrenfield Play',
] as const
