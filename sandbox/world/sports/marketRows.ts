import type { Period } from './model'

interface MarketRow {
  kind: string
  name: string
  periods: readonly Period[]
  /** Alternative lines, as offsets from the main line. */
  offsets?: readonly number[]
  tab: string
}

const main = 'Game Lines'
const line = (kind: string, name: string, offsets: readonly number[], periods: readonly Period[], tab = main) => ({
  kind,
  name,
  periods,
  offsets,
  tab,
})

const usLines = (spread: string, total: string, offsets: readonly number[], totalOffsets: readonly number[]) => [
  { kind: 'ML', name: 'Money Line', periods: ['FT'], tab: main },
  line('AHCP', spread, offsets, ['FT']),
  line('OU', total, totalOffsets, ['FT']),
]

const parts = (spread: string, periods: readonly Period[], tab: string): MarketRow[] => [
  { kind: 'ML', name: 'Money Line', periods, tab },
  line('AHCP', spread, [0], periods, tab),
  line('OU', 'Total Points', [0], periods, tab),
]

const halves: readonly Period[] = ['H1', 'H2']
const quarters: readonly Period[] = ['Q1', 'Q2', 'Q3', 'Q4']

/** A game's markets, except player props, in event page order. */
export const marketRows: Record<string, readonly MarketRow[] | undefined> = {
  AMERICAN_FOOTBALL: [
    ...(usLines('Point Spread', 'Total Points', [0, -6, -3, 3, 6], [0, -6, -3, 3, 6]) as MarketRow[]),
    ...parts('Point Spread', halves, 'Halves'),
    ...parts('Point Spread', quarters, 'Quarters'),
  ],
  BASKETBALL: [
    ...(usLines('Point Spread', 'Total Points', [0, -4, -2, 2, 4], [0, -8, -4, 4, 8]) as MarketRow[]),
    line('3HCP', 'Handicap 3 way', [0], ['FT']),
    ...parts('Point Spread', halves, 'Halves'),
    ...parts('Point Spread', quarters, 'Quarters'),
  ],
  ICE_HOCKEY: usLines('Puck Line', 'Total Goals', [0, -1, 1], [0, -1, 1]) as MarketRow[],
  BASEBALL: usLines('Run Line', 'Total Runs', [0, -1, 1], [0, -2, -1, 1, 2]) as MarketRow[],
  SOCCER: [
    { kind: 'AXB', name: 'Match Result', periods: ['FT'], tab: main },
    line('OU', 'Total Goals', [0, -1, 1, 2], ['FT'], 'Goals'),
    { kind: 'DC', name: 'Double Chance', periods: ['FT'], tab: main },
    { kind: 'BTS', name: 'Both Teams to Score', periods: ['FT'], tab: 'Goals' },
    line('AHCP', 'Handicap', [0, -1, 1], ['FT']),
    { kind: 'CS', name: 'Correct Score', periods: ['FT'], tab: 'Goals' },
    { kind: 'AXB', name: 'Result', periods: halves, tab: 'Halves' },
    line('OU', 'Total Goals', [0], halves, 'Halves'),
  ],
  TENNIS: [{ kind: 'ML', name: 'Match Winner', periods: ['FT'], tab: main }],
  TABLE_TENNIS: [{ kind: 'ML', name: 'Match Winner', periods: ['FT'], tab: main }],
  BOXING: [{ kind: 'ML', name: 'Fight Winner', periods: ['FT'], tab: main }],
}

export const periodNames: Record<Period, string> = {
  FT: '',
  H1: '1st Half ',
  H2: '2nd Half ',
  Q1: '1st Quarter ',
  Q2: '2nd Quarter ',
  Q3: '3rd Quarter ',
  Q4: '4th Quarter ',
  P: '',
}

/** Price column headers for lists, where a market's own name is too long. */
export const columnNames: Record<string, string> = { ML: 'Money', AHCP: 'Spread', OU: 'Total' }

/** Kinds of market that event rows show, by sport; the rest is on the event page. */
export const keyKinds: Record<string, readonly string[] | undefined> = {
  AMERICAN_FOOTBALL: ['AHCP', 'ML', 'OU'],
  BASKETBALL: ['AHCP', 'ML', 'OU'],
  BASEBALL: ['AHCP', 'ML', 'OU'],
  ICE_HOCKEY: ['AHCP', 'ML', 'OU'],
  SOCCER: ['AXB', 'OU'],
  TENNIS: ['ML'],
  TABLE_TENNIS: ['ML'],
  BOXING: ['ML'],
  HORSE_RACING: ['WIN'],
}

interface PropRow {
  code: string
  name: string
  roles: readonly string[]
  /** Range of the player's total, scaled by their share of the play. Undefined for a yes/no market. */
  line?: readonly [number, number]
  /** Probability of "yes" for a player with a share of 1. */
  chance?: number
}

/** One market per player. */
export const propRows: Record<string, readonly PropRow[] | undefined> = {
  AMERICAN_FOOTBALL: [
    { code: 'PROP1STTD', name: 'First Touchdown Scorer', roles: ['RB', 'WR', 'TE'], chance: 0.2 },
    { code: 'PROPLSTTD', name: 'Last Touchdown Scorer', roles: ['RB', 'WR'], chance: 0.19 },
    { code: 'PROPATD', name: 'Anytime Touchdown Scorer', roles: ['RB', 'WR', 'TE'], chance: 0.62 },
    { code: 'PROPPSYDS', name: 'Passing Yards', roles: ['QB'], line: [190, 290] },
    { code: 'PROPPSTD', name: 'Passing Touchdowns', roles: ['QB'], line: [1, 2] },
    { code: 'PROPINT', name: 'Interceptions', roles: ['QB'], line: [0, 1] },
    { code: 'PROPRCYDS', name: 'Receiving Yards', roles: ['WR', 'TE'], line: [20, 90] },
    { code: 'PROPREC', name: 'Receptions', roles: ['WR', 'TE'], line: [2, 7] },
    { code: 'PROPRSYDS', name: 'Rushing Yards', roles: ['RB', 'QB'], line: [15, 95] },
    { code: 'PROPTK', name: 'Tackles', roles: ['LB'], line: [3, 9] },
    { code: 'PROPFGM', name: 'Field Goals Made', roles: ['K'], line: [1, 2] },
    { code: 'PROPKPT', name: 'Kicking Points', roles: ['K'], line: [5, 9] },
  ],
  BASKETBALL: [
    { code: 'PROPPTS', name: 'Points', roles: ['G', 'F', 'C'], line: [8, 31] },
    { code: 'PROPAST', name: 'Assists', roles: ['G', 'F'], line: [2, 9] },
    { code: 'PROP3PM', name: 'Three Pointers Made', roles: ['G'], line: [1, 4] },
    { code: 'PROPREB', name: 'Rebounds', roles: ['F', 'C'], line: [4, 12] },
    { code: 'PROPBLK', name: 'Blocks', roles: ['C'], line: [0, 2] },
    { code: 'PROPDD', name: 'Double Double', roles: ['F', 'C'], chance: 0.5 },
    { code: 'PROP1STQPTS', name: '1st Quarter Points', roles: ['G', 'F'], line: [2, 8] },
    { code: 'PROP1STSCO', name: 'First Basket', roles: ['G', 'F', 'C'], chance: 0.2 },
  ],
  ICE_HOCKEY: [
    { code: 'PROPFG', name: 'First Goal Scorer', roles: ['W', 'C'], chance: 0.14 },
    { code: 'PROPLG', name: 'Last Goal Scorer', roles: ['W', 'C'], chance: 0.13 },
    { code: 'PROPG', name: 'Anytime Goal Scorer', roles: ['W', 'C', 'D'], chance: 0.42 },
    { code: 'PROPSOG', name: 'Shots on Goal', roles: ['W', 'C'], line: [1, 4] },
    { code: 'PROPPTS', name: 'Points', roles: ['W', 'C'], line: [0, 1] },
    { code: 'PROPSV', name: 'Saves', roles: ['GK'], line: [22, 31] },
  ],
  BASEBALL: [
    { code: 'PROPH', name: 'Hits', roles: ['H'], line: [0, 1] },
    { code: 'PROPTB', name: 'Total Bases', roles: ['H'], line: [0, 2] },
    { code: 'PROPHR', name: 'Home Run', roles: ['H'], chance: 0.22 },
    { code: 'PROPRBI', name: 'Runs Batted In', roles: ['H'], line: [0, 1] },
    { code: 'PROPSO', name: 'Strikeouts', roles: ['P'], line: [3, 8] },
    { code: 'PROPOUT', name: 'Outs Recorded', roles: ['P'], line: [14, 18] },
    { code: 'PROP1STHR', name: 'First Home Run', roles: ['H'], chance: 0.09 },
  ],
}

export const rosters: Record<string, readonly string[] | undefined> = {
  AMERICAN_FOOTBALL: ['QB', 'RB', 'RB', 'WR', 'WR', 'WR', 'TE', 'LB', 'K'],
  BASKETBALL: ['G', 'G', 'F', 'F', 'C'],
  ICE_HOCKEY: ['W', 'W', 'C', 'C', 'D', 'GK'],
  BASEBALL: ['P', 'H', 'H', 'H', 'H', 'H'],
  SOCCER: ['FW', 'FW', 'MF', 'MF', 'MF', 'DF'],
}

interface PlayRow {
  type: string
  groupKey?: string
  name: string
  yes: string
  no: string
  chance: number
}

/** Bets on the next play. Each lasts until the next one replaces it. */
export const playRows: Record<string, readonly PlayRow[] | undefined> = {
  AMERICAN_FOOTBALL: [
    { type: 'P:NEXTPLAY', groupKey: 'NEXT PLAY', name: 'Next play is a pass', yes: 'Yes', no: 'No', chance: 0.58 },
    {
      type: 'P:NEXTDRIVE',
      groupKey: 'TEAM NEXT DRIVE',
      name: 'Drive ends in a score',
      yes: 'Yes',
      no: 'No',
      chance: 0.38,
    },
  ],
  BASKETBALL: [
    {
      type: 'P:NEXTBASKET',
      groupKey: 'NEXT BASKET',
      name: 'Next basket is a three',
      yes: 'Yes',
      no: 'No',
      chance: 0.3,
    },
  ],
  BASEBALL: [
    { type: 'P:PROPPITCH', name: 'Next pitch is a strike', yes: 'Yes', no: 'No', chance: 0.46 },
    { type: 'FT:PROPPAREX', name: 'Batter reaches base', yes: 'Yes', no: 'No', chance: 0.33 },
  ],
}
