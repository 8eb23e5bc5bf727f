/*
 * Builds the brand's pictures as SVG and maps them to the token names by which the app asks for
 * them. Small helpers draw the recurring shapes, such as age badges, reward coins and wheel lamps,
 * from a few parameters, and the remaining symbols come from the icon set by name. Several tokens
 * deliberately share one picture, so changing a shared constant changes every token that points to
 * it. The constants must stand above the map, which reads them while the module loads.
 */
import { logo, wordmark } from './logo'
import { icon, svg } from './svg'

/**
 * Colours the age badges and the helpline's hand and heart. The reward coins and the wheel's parts
 * carry their own shades and do not follow a change here.
 */
const gold = '#d9bd7d'
/**
 * Text attributes for the age badges and the wheel's SPIN button. The middle anchor makes x the
 * centre of the text: 20 in the 40-wide badge, 50 in the 100-wide button. y is still the baseline,
 * so it lies below the centre, at 25.5 and 60.
 */
const sans = 'font-family="Inter, system-ui, sans-serif" font-weight="700" text-anchor="middle"'

/** A minimum age badge. */
const age = (years: number) =>
  svg(
    40,
    40,
    `<circle cx="20" cy="20" r="18" fill="none" stroke="${gold}" stroke-width="2.5"/><text x="20" y="25.5" ${sans} font-size="15" fill="${gold}">${years}+</text>`,
  )

/** The problem gambling helpline's logo: an open hand holding a heart. */
const help = svg(
  40,
  40,
  `<g fill="none" stroke="${gold}" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round"><path d="M20 20l-6.5-6.4a4.3 4.3 0 1 1 6.5-5.6a4.3 4.3 0 1 1 6.5 5.6z"/><path d="M4 24v11M4 26h6c3 0 4 3 7 3h5a2.5 2.5 0 0 1 0 5h-6M24 30l8-4.5a2.6 2.6 0 0 1 3 4.2L25 36H10l-6-2"/></g>`,
)

/** A wheel reward: a gold coin with a symbol. */
const reward = (sign: string) =>
  svg(
    64,
    64,
    `<circle cx="32" cy="32" r="30" fill="#ac8c47" stroke="#e6ca86" stroke-width="3"/><g fill="none" stroke="#000" stroke-width="4" stroke-linecap="round" stroke-linejoin="round">${sign}</g>`,
  )

/**
 * The outline shared by the three insurance coins. It runs from the top at (32, 14) to the point
 * at (32, 51), between x 18 and 46, which keeps it inside the coin's circle of radius 30. It
 * closes with z, so whatever is appended has to begin with its own absolute M.
 */
const shield = 'M32 14l14 5v12c0 10-6 16-14 20c-8-4-14-10-14-20V19z'
/**
 * A gift box: the lid, the open-topped body beneath it, then one path for the upright ribbon and
 * the two loops of the bow. The coin's group supplies the stroke and leaves the shapes unfilled.
 */
const freeBet = reward(
  '<path d="M16 28h32v8H16zM19 36v13h26V36M32 28v21M32 28c-12 0-10-12-4-10c3 1 4 6 4 10c0-4 1-9 4-10c6-2 8 10-4 10"/>',
)
/**
 * A lightning bolt.
 */
const boost = reward('<path d="M35 13L20 35h11l-2 16 15-22H33z"/>')
/**
 * The added line starts at (32, 14) and goes down 37 units to (32, 51), splitting the shield in
 * half from its top to its point.
 */
const insurance = reward(`<path d="${shield}M32 14v37"/>`)
/**
 * A plus sign in the shield: both strokes are 13 long and cross at (32, 31.5).
 */
const rescue = reward(`<path d="${shield}M32 25v13M25.5 31.5h13"/>`)
/**
 * A tick in the shield, from (25, 32) down to (30, 37) and up to (39, 27), which tells full cover
 * from the halved shield of the partial one.
 */
const fullInsurance = reward(`<path d="${shield}M25 32l5 5 9-10"/>`)
/**
 * One bulb of the wheel, drawn twice in the map: dark brown for the plain oval, pale yellow for
 * the blurred one. Radius 8 plus half of the 2-wide edge reaches 9 from the centre, leaving a
 * margin of 1 in the 20-unit box.
 */
const lamp = (light: string, edge: string) =>
  svg(20, 20, `<circle cx="10" cy="10" r="8" fill="${light}" stroke="${edge}" stroke-width="2"/>`)

/**
 * Also stands for the casino's lobby and "for you" tokens, so another drawing here changes those
 * as well.
 */
const home = icon('home')
const live = icon('live')
/**
 * Draws a ticket, and serves the tokens for the customer's bets as well as the checkout one. The
 * betslip token has a receipt of its own.
 */
const checkout = icon('ticket')
const account = icon('account')
const chat = icon('chat')

/** Images by token name. Icons take their colour from the image's style. */
export const images = {
  logo,
  logo_vertical: logo,
  logoHeader: logo,
  headerLogo: logo,
  logoSecondary: logo,
  logoSecondaryFr: logo,
  wordmark,

  home,
  homeBottom: home,
  account,
  inplay: live,
  live,
  mybets: checkout,
  myBets2: checkout,
  checkout,
  betslip: icon('receipt'),
  az_sports: icon('all-sports'),

  casino: icon('roulette'),
  lobby: home,
  for_you: home,
  blackjack: icon('cards'),
  favourites: icon('heart'),
  jackpots: icon('crown'),
  new: icon('specials'),
  promotions: icon('gift'),
  roulette: icon('roulette'),
  slots: icon('slots'),
  table: icon('cards'),

  adult: age(21),
  ageplus: age(21),
  // The second footer's age badge. This brand's minimum age is 21.
  agenineteen: age(21),
  gamecare: help,
  rg: help,
  gamstop_horizontal: icon('stop'),
  gamstop_vertical: icon('stop'),
  facebook: icon('facebook'),
  insta: icon('instagram'),
  twitter: icon('twitter'),

  default_event: icon('flag'),
  empty_bets_page_image: icon('receipt'),
  user_picture: account,
  default_social_chat_profile_icon: account,
  usericon: account,
  lock: icon('lock'),
  followIcon: icon('user-plus'),
  message: chat,
  live_chat: chat,
  livechat_title_icon: icon('chats'),
  send_icon: icon('send'),
  odds_change: icon('swap'),
  pending: icon('hourglass'),
  success_reg: icon('check-circle'),
  deposit_fail: icon('alert'),

  spinwheel_center_button: svg(
    100,
    100,
    `<circle cx="50" cy="50" r="46" fill="#ac8c47" stroke="#e6ca86" stroke-width="6"/><text x="50" y="60" ${sans} font-size="27" fill="#000">SPIN</text>`,
  ),
  spinwheel_selector: svg(
    96,
    100,
    '<path d="M48 96L18 44a31 31 0 1 1 60 0z" fill="#e6ca86" stroke="#000" stroke-width="4" stroke-linejoin="round"/><circle cx="48" cy="36" r="10"/>',
  ),
  spinwheel_oval: lamp('#403825', '#7d6436'),
  spinwheel_oval_blur: lamp('#fff4d0', '#e6ca86'),
  spinwheel_freebet: freeBet,
  spinwheel_freespins: reward('<path d="M46 32a14 14 0 1 1-5-10.7M42 14v8h-8"/>'),
  spinwheel_odds_boost: boost,
  spinwheel_full_insurance: fullInsurance,
  spinwheel_partinsurance: insurance,
  spinwheel_rescue_insurance: rescue,
  diamond: svg(
    20,
    20,
    '<path d="M5 3h10l4 5-9 10L1 8zM1 8h18M7 8l3 10 3-10" fill="#fff4d0" stroke="#000" stroke-width="1.4" stroke-linejoin="round"/>',
  ),

  bonus_freebet: freeBet,
  bonus_boost: boost,
  bonus_insurance: insurance,
  bonus_acca_rescue: rescue,
  bonus_full_insurance: fullInsurance,
}
