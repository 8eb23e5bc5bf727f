import type { GameState } from './Game'
import type { Spread } from './sportRules'

/** Outcome probabilities for a game or one of its periods. Margins are home minus away. */
export interface Probabilities {
  marginAbove(line: number): number
  totalAbove(line: number): number
  exactly(home: number, away: number): number
  bothScore(): number
}

/** The standard normal CDF, accurate to four places. */
function below(value: number) {
  const t = 1 / (1 + 0.2316419 * Math.abs(value))
  const tail =
    0.3989423 *
    Math.exp((-value * value) / 2) *
    t *
    (0.3193815 + t * (-0.3565638 + t * (1.781478 + t * (-1.821256 + t * 1.330274))))
  return value > 0 ? 1 - tail : tail
}

interface Expectation {
  /** Score of the period so far. */
  score: readonly [number, number]
  /** The period's remaining time as a share of the whole game: 1 before a game, 0 at its end. */
  left: number
  margin: number
  spread: Spread
}

const never = () => 0

/** For high-scoring sports. */
export function normalProbabilities({ score, left, margin, spread }: Expectation): Probabilities {
  const spreading = Math.sqrt(Math.max(left, 0.0001))
  const meanMargin = score[0] - score[1] + margin * left
  const meanTotal = score[0] + score[1] + spread.total * left
  return {
    marginAbove: (line) => below((meanMargin - line) / (spread.marginDeviation * spreading)),
    totalAbove: (line) => below((meanTotal - line) / (spread.totalDeviation * spreading)),
    exactly: never,
    bothScore: never,
  }
}

const mostGoals = 9

function poisson(mean: number) {
  const chances = [Math.exp(-mean)]
  for (let goals = 1; goals <= mostGoals; goals++) chances.push(((chances[goals - 1] as number) * mean) / goals)
  return chances
}

/** For low-scoring sports, where each exact score matters. */
export function poissonProbabilities({ score, left, margin, spread }: Expectation): Probabilities {
  const home = poisson(Math.max(0.05, (spread.total + margin) / 2) * left)
  const away = poisson(Math.max(0.05, (spread.total - margin) / 2) * left)
  const sum = (counts: (home: number, away: number) => boolean) => {
    let chance = 0
    for (let h = 0; h <= mostGoals; h++)
      for (let a = 0; a <= mostGoals; a++)
        if (counts(score[0] + h, score[1] + a)) chance += (home[h] as number) * (away[a] as number)
    return chance
  }
  return {
    marginAbove: (line) => sum((h, a) => h - a > line),
    totalAbove: (line) => sum((h, a) => h + a > line),
    exactly: (wantedHome, wantedAway) => sum((h, a) => h === wantedHome && a === wantedAway),
    bothScore: () => sum((h, a) => h > 0 && a > 0),
  }
}

/** For matches played in sets; only the winner is priced. */
export function setMatchProbabilities(gameState: GameState | undefined, margin: number): Probabilities {
  const [home, away] = gameState?.score ?? [0, 0]
  const [homeNow, awayNow] = gameState?.periods.at(-1) ?? [0, 0]
  const chance = 1 / (1 + Math.exp(-(margin + (home - away) * 1.9 + (homeNow - awayNow) * 0.25)))
  return { marginAbove: () => chance, totalAbove: never, exactly: never, bothScore: never }
}
