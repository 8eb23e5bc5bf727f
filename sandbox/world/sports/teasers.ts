import { readTeaserTable } from '@/core/bets/teaser'

/** American prices by number of teams and by points given. */
const teaserTeams = [
  [2, -120, -130, -140],
  [3, 160, 150, 135],
  [4, 260, 240, 215],
  [5, 400, 370, 340],
  [6, 600, 550, 475],
] as const

const teasersOf = (sportCode: string, points: readonly [number, number, number]) => ({
  sportCode,
  teaserPrices: {
    properties: {
      teaserTeams: teaserTeams.map(([team, ...prices]) => ({
        team,
        teaserPoints: prices.map((price, i) => ({ point: points[i]!, price })),
      })),
    },
  },
})

/** The table in its reply format. */
export const teaserPrices = {
  teaserSports: [teasersOf('AMERICAN_FOOTBALL', [6, 6.5, 7]), teasersOf('BASKETBALL', [4, 4.5, 5])],
}

/** Types of the markets whose main lines can be moved. */
export const teaserMarkets: readonly string[] = teaserPrices.teaserSports.flatMap(({ sportCode }) =>
  ['AHCP', 'OU'].map((kind) => `${sportCode}:FT:${kind}`),
)

export const teaserTable = readTeaserTable(teaserPrices)
