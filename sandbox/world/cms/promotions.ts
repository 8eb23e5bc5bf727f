import { bonusRows, promotionIdOf, type BonusKind } from '@sandbox/world/accounts/bonuses'
import type { World } from '@sandbox/world/World'
import type { Promotion, PromotionData } from '@/core/wire/wireCms'
import { favorites } from './picks'

/** Carousel banners. The text is in the image, as a carousel renders none. */
export const banners = { welcome: '1', treble: '2', live: '3', newGames: '4', liveTables: '5' }

const picture = (name: string) => ({ type: 'link', imageUrl: `${name}.webp` })

const bannerRows: Record<string, (world: World) => PromotionData> = {
  [banners.welcome]: () => ({
    ...picture('welcome-offer'),
    title: 'New customers: bet $10, get a $50 free bet. 21+. Terms apply.',
    buttonLink: '/promotions',
  }),
  [banners.treble]({ sports }) {
    const { ids, until } = favorites(sports, ['Pro Football', 'Pro Basketball', 'Pro Hockey'])
    return {
      ...picture('daily-treble'),
      title: 'The daily treble: three favorites, straight to your betslip',
      type: 'selections',
      selections: ids.map(String),
      // Expires at the first kick-off.
      to: Number.isFinite(until) ? until : 0,
    }
  },
  [banners.live]: () => ({
    ...picture('live-betting'),
    title: 'In-Game: bet on every play as it comes',
    buttonLink: '/live',
  }),
  [banners.newGames]: () => ({
    ...picture('new-games'),
    title: 'New this week: fresh reels in the casino',
    buttonLink: '/casino/new',
    linkUrl: '/casino/new',
  }),
  [banners.liveTables]: () => ({
    ...picture('live-tables'),
    title: 'Live casino: real dealers, real tables',
    buttonLink: '/live-casino',
    linkUrl: '/live-casino',
  }),
}

/** Appearance of a bonus offer, by bonus kind. */
const looks: Record<string, PromotionData> = {
  freebet: picture('free-bet'),
  oddsBoost: picture('parlay-boost'),
  losingMultipleInsurance: picture('parlay-insurance'),
  freeSpin: picture('free-spins'),
  depositBonus: picture('deposit-bonus'),
}

/** What a customer has to do for it. */
function buttonOf(code: string, { depositBonus, freebetEntitlement }: BonusKind) {
  if (depositBonus) return { buttonText: 'Deposit', buttonLink: `/deposit?code=${code}` }
  // Leads a customer to the bets.
  if (freebetEntitlement) return { buttonText: 'Get started', buttonLink: '/register' }
  return { buttonText: 'Claim', buttonLink: `/claim?code=${code}` }
}

/** Every bonus has a promotion that advertises it. */
const bonusPromotions = new Map(
  bonusRows.map(({ code, name, text, kind, registration, application }, position): [string, PromotionData] => {
    const look = looks[Object.keys(kind)[0] ?? '']
    return [
      String(promotionIdOf(position + 1)),
      {
        ...look,
        ...(application === 'CASINO' && 'depositBonus' in kind && picture('casino-bonus')),
        ...(registration && picture('welcome-bonus')),
        ...buttonOf(code, kind),
        // The registration has room for one line of each.
        title: registration ? `${name}, code ${code}` : name,
        promoDetails: registration || kind.freebetEntitlement ? text : `${text} Code: ${code}`,
        button2Text: 'Terms',
        button2Link: '/bonus-terms',
      },
    ]
  }),
)

/** Ids of the promotions for these bonuses. */
export const promotionsFor = (codes: readonly string[]) =>
  codes.map((code) => String(promotionIdOf(bonusRows.findIndex((row) => row.code === code) + 1)))

/** Unknown ids are left out. */
export function findPromotions(world: World, ids: readonly string[]): Promotion[] {
  return ids.flatMap((id) => {
    const data = bonusPromotions.get(id) ?? (Object.hasOwn(bannerRows, id) ? bannerRows[id]?.(world) : undefined)
    return data ? [{ id, data }] : []
  })
}
