/** One kind of bet over a number of selections: a parlay of all, every k-fold of them, or a full cover. */
const systemBet = (
  selectionsCount: number,
  /** "DOUBLE", "ACCUMULATOR_4", "YANKEE" */
  type: string,
  /** The number of lines. */
  numberOfBets: number,
  /** Legs per line; for a full cover, in its longest line. */
  partsPerBet: number,
  cover?: 'folds' | 'singles too',
) => ({
  type,
  numberOfBets,
  partsPerBet,
  fullCover: cover !== undefined,
  selectionsCount,
  includesSingles: cover === 'singles too',
})

export type SystemBet = ReturnType<typeof systemBet>

const numbers = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, step) => from + step)

const folds =
  'DOUBLE TREBLE FOURFOLD FIVEFOLD SIXFOLD SEVENFOLD EIGHTFOLD NINEFOLD TENFOLD ELEVENFOLD TWELVEFOLD THIRTEENFOLD ' +
  'FOURTEENFOLD FIFTEENFOLD SIXTEENFOLD SEVENTEENFOLD EIGHTEENFOLD NINETEENFOLD TWENTYFOLD'

/** Name of a line by its number of legs, 2 to 20. */
export const multipleNames: Readonly<Record<number, string>> = Object.fromEntries(
  folds.split(' ').map((name, position) => [position + 2, name]),
)

/** Every fold from doubles up, by number of selections. */
export const fullCoverNames: Readonly<Record<number, string>> = {
  3: 'TRIXIE',
  4: 'YANKEE',
  5: 'CANADIAN',
  6: 'HEINZ',
  7: 'SUPER_HEINZ',
  8: 'GOLIATH',
  9: 'SUPER_GOLIATH',
}

/** The same with the singles. */
export const fullCoverWithSinglesNames: Readonly<Record<number, string>> = {
  3: 'PATENT',
  4: 'LUCKY_15',
  5: 'LUCKY_31',
  6: 'LUCKY_63',
}

const mostSelections = 20
const longestFold = 9
/** Folds with more lines are not offered. */
const mostLines = 560

/** The binomial coefficient. */
function choose(count: number, size: number): number {
  let ways = 1
  for (let step = 1; step <= size; step += 1) ways = (ways * (count - size + step)) / step
  return ways
}

function findValidSystemBets(count: number): SystemBet[] {
  if (!Number.isInteger(count) || count < 2 || count > mostSelections) return []
  const cover = fullCoverNames[count]
  const coverWithSingles = fullCoverWithSinglesNames[count]
  return [
    systemBet(count, (count < 4 && multipleNames[count]) || `ACCUMULATOR_${count}`, 1, count),
    ...numbers(2, Math.min(longestFold, count - 1))
      .map((size) => systemBet(count, multipleNames[size] ?? '', choose(count, size), size))
      .filter(({ numberOfBets }) => numberOfBets <= mostLines),
    ...(cover ? [systemBet(count, cover, 2 ** count - count - 1, count, 'folds')] : []),
    ...(coverWithSingles ? [systemBet(count, coverWithSingles, 2 ** count - 1, count, 'singles too')] : []),
  ]
}

const known = new Map<number, readonly SystemBet[]>()

/** The bets possible with 2 to 20 selections: the parlay of all first, then the folds, then the full covers. */
function getValidSystemBets(count: number): readonly SystemBet[] {
  const bets = known.get(count) ?? findValidSystemBets(count)
  known.set(count, bets)
  return bets
}

/** Leg indexes of every line, in lexicographic order, a cover's shorter lines first. */
function getCombinationsArray(
  selectionsCount: number,
  partsPerBet: number,
  fullCover = false,
  includesSingles = false,
): number[][] {
  const lines: number[][] = []
  const extend = (line: number[], size: number) => {
    if (line.length === size) {
      lines.push(line)
      return
    }
    const last = selectionsCount - size + line.length
    for (let next = (line.at(-1) ?? -1) + 1; next <= last; next += 1) extend([...line, next], size)
  }
  for (const size of numbers(fullCover ? (includesSingles ? 1 : 2) : partsPerBet, partsPerBet)) extend([], size)
  return lines
}

/** The name under which a bet is placed: "MULTIPLE" for one line, "SYSTEM_2" and up, or the name of the cover. */
export const placementType = ({ type, numberOfBets, partsPerBet, fullCover }: SystemBet): string =>
  numberOfBets === 1 ? 'MULTIPLE' : fullCover ? type : `SYSTEM_${partsPerBet}`

/** The bet for this placement name and leg count; undefined when the two don't match. */
export function systemBetOf(placed: string, legs: number): SystemBet | undefined {
  if (placed === 'SINGLE' && legs === 1) return systemBet(1, placed, 1, 1)
  return getValidSystemBets(legs).find((bet) => placementType(bet) === placed)
}

export const betTypeCalculator = { getValidSystemBets, getCombinationsArray }
