import type { ImageURISource } from 'react-native'
import { iconPaths, type IconName } from './iconPaths'

/** Icon names used by CMS content, menus and legacy glyph fonts. */
const aliases = {
  // glyph fonts
  'add-user': 'user-plus',
  'angle-down': 'chevron-down',
  'angle-left': 'chevron-left',
  'angle-right': 'chevron-right',
  'angle-up': 'chevron-up',
  bars: 'menu',
  'chevron-thin-down': 'chevron-down',
  'chevron-thin-left': 'chevron-left',
  'chevron-thin-right': 'chevron-right',
  'chevron-thin-up': 'chevron-up',
  'circle-with-cross': 'close-circle',
  'circle-with-minus': 'minus-circle',
  'circle-with-plus': 'plus-circle',
  cog: 'settings',
  cross: 'close',
  'dots-three-horizontal': 'more-horizontal',
  'dots-three-vertical': 'more',
  download: 'deposit',
  envelope: 'mail',
  'envelope-o': 'mail',
  'exclamation-circle': 'alert',
  'exclamation-triangle': 'warning',
  export: 'external',
  'eye-slash': 'eye-off',
  'eye-with-line': 'eye-off',
  'facebook-with-circle': 'facebook',
  file: 'document',
  image: 'photo',
  'info-with-circle': 'info',
  'instagram-with-circle': 'instagram',
  'magnifying-glass': 'search',
  message: 'chat',
  money: 'cash',
  notification: 'bell',
  'notifications-off': 'bell-off',
  'pencil-square-o': 'pencil',
  'sign-out-alt': 'logout',
  times: 'close',
  'twitter-with-circle': 'twitter',
  upload: 'withdraw',
  user: 'account',
  'youtube-with-circle': 'youtube',
  // sports
  'american-football': 'football',
  bandy: 'hockey',
  'beach-volleyball': 'volleyball',
  'e-sports': 'esports',
  'field-hockey': 'hockey',
  futsal: 'soccer',
  'ice-hockey': 'hockey',
  'martial-arts': 'mma',
  'motor-sports': 'motor-racing',
  'rugby-league': 'rugby',
  'rugby-union': 'rugby',
  ufc: 'mma',
  // menus, tabs and casino categories
  'active-socialbets': 'users',
  betslip: 'receipt',
  betswap: 'swap',
  blackjack: 'cards',
  casino: 'roulette',
  checkout: 'ticket',
  favourites: 'heart',
  'for-you': 'home',
  'in-game': 'live',
  'in-play': 'live',
  inplay: 'live',
  jackpots: 'crown',
  'live-casino': 'play',
  lobby: 'home',
  'my-bets': 'ticket',
  mybets: 'ticket',
  new: 'specials',
  popular: 'trend',
  promotions: 'gift',
  socialbets: 'users',
  table: 'cards',
} as const satisfies Record<string, IconName>

export type IconAlias = keyof typeof aliases

/** The icon for a name in any spelling ("ICE_HOCKEY", "Live Casino", "circle-with-cross"). */
export function findIcon(name: string): IconName | undefined {
  if (Object.hasOwn(iconPaths, name)) return name as IconName
  const key = name
    .trim()
    .toLowerCase()
    .replace(/[\s_]+/g, '-')
  if (Object.hasOwn(iconPaths, key)) return key as IconName
  return Object.hasOwn(aliases, key) ? aliases[key as IconAlias] : undefined
}

const scheme = 'icon:'

/** An icon as a themed image source, tinted like any other image. */
export function iconSource(name: string): ImageURISource {
  return { uri: scheme + name }
}

/** The icon that an image source refers to, if any. */
export function iconOfSource(uri: string): IconName | undefined {
  return uri.startsWith(scheme) ? (findIcon(uri.slice(scheme.length)) ?? 'sports') : undefined
}
