import { clubs, nicknames, towns } from './names'

export interface CompetitionRow {
  sport: string
  category: string
  countryCode: string
  name: string
  weighting: number
  /** Team names. Without them, individual players are generated for each event. */
  sides?: readonly string[]
  /** Games in play at any time: when one ends, the next follows. */
  live: number
  /** Seconds between the games of one court. */
  gap?: number
  /** Games per upcoming day. */
  daily: number
  outright?: { event: string; market: string }
  /** Rank among the highlighted competitions, highest first. */
  highlight?: number
}

const teams = (names: readonly string[], firstTown: number) =>
  names.map((name, i) => `${towns[(firstTown + i) % towns.length]} ${name}`)

const league = (sport: string, category: string, countryCode: string) => ({ sport, category, countryCode })

export const competitionRows: readonly CompetitionRow[] = [
  {
    ...league('AMERICAN_FOOTBALL', 'USA', 'US'),
    name: 'Pro Football',
    weighting: 1,
    sides: teams(nicknames.football, 0),
    live: 3,
    daily: 4,
    outright: { event: 'Pro Football Champion', market: 'League Winner' },
    highlight: 9,
  },
  {
    ...league('AMERICAN_FOOTBALL', 'USA', 'US'),
    name: 'College Football',
    weighting: 2,
    sides: teams(nicknames.college, 14),
    live: 1,
    daily: 3,
    highlight: 5,
  },
  {
    ...league('BASKETBALL', 'USA', 'US'),
    name: 'Pro Basketball',
    weighting: 1,
    sides: teams(nicknames.basketball, 5),
    live: 2,
    daily: 4,
    outright: { event: 'Pro Basketball Champion', market: 'League Winner' },
    highlight: 8,
  },
  {
    ...league('BASKETBALL', 'USA', 'US'),
    name: 'College Basketball',
    weighting: 2,
    sides: teams(nicknames.college, 3),
    live: 1,
    daily: 3,
  },
  {
    ...league('ICE_HOCKEY', 'USA', 'US'),
    name: 'Pro Hockey',
    weighting: 1,
    sides: teams(nicknames.hockey, 9),
    live: 2,
    daily: 3,
    outright: { event: 'Pro Hockey Champion', market: 'League Winner' },
    highlight: 7,
  },
  {
    ...league('BASEBALL', 'USA', 'US'),
    name: 'Pro Baseball',
    weighting: 1,
    sides: teams(nicknames.baseball, 17),
    live: 2,
    daily: 3,
    highlight: 6,
  },
  {
    ...league('SOCCER', 'USA', 'US'),
    name: 'Coast to Coast League',
    weighting: 1,
    sides: teams(nicknames.soccer, 20),
    live: 1,
    daily: 2,
  },
  {
    ...league('SOCCER', 'England', 'GB'),
    name: 'Crown League',
    weighting: 2,
    sides: clubs.England,
    live: 2,
    daily: 3,
    outright: { event: 'Crown League Champion', market: 'League Winner' },
    highlight: 4,
  },
  {
    ...league('SOCCER', 'Spain', 'ES'),
    name: 'Liga Solar',
    weighting: 3,
    sides: clubs.Spain,
    live: 1,
    daily: 2,
  },
  {
    ...league('SOCCER', 'Germany', 'DE'),
    name: 'Oberland Liga',
    weighting: 4,
    sides: clubs.Germany,
    live: 0,
    daily: 2,
  },
  { ...league('TENNIS', 'World', 'INT'), name: 'Harbor Open', weighting: 1, live: 2, daily: 4 },
  { ...league('TENNIS', 'World', 'INT'), name: 'Lakeside Classic', weighting: 2, live: 1, daily: 2 },
  { ...league('TABLE_TENNIS', 'World', 'INT'), name: 'Sprint Series', weighting: 1, live: 2, gap: 15, daily: 0 },
  { ...league('BOXING', 'World', 'INT'), name: 'Title Fights', weighting: 1, live: 0, daily: 1 },
  { ...league('HORSE_RACING', 'Meadow Park', 'US'), name: 'Meadow Park', weighting: 1, live: 0, daily: 8 },
  { ...league('HORSE_RACING', 'Copper Downs', 'US'), name: 'Copper Downs', weighting: 2, live: 0, daily: 6 },
  { ...league('HORSE_RACING', 'Thornwick', 'EN'), name: 'Thornwick', weighting: 1, live: 0, daily: 6 },
  { ...league('HORSE_RACING', 'Ballyfenn', 'IR'), name: 'Ballyfenn', weighting: 1, live: 0, daily: 4 },
]
