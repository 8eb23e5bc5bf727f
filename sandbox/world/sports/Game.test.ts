/*
 * Plays whole seeded games in small time steps and checks rules that must hold at any moment of a
 * timed or a set-based game, besides the effect of a corrected score.
 */
import { Random } from '@sandbox/world/Random'
import { SetGame, TimedGame } from './Game'
import { sportRules } from './sportRules'

/**
 * The check for `phases` narrows the rules to those of a timed game, and an unsuitable sport
 * throws at once.
 */
const timed = (sport: string) => {
  const rules = sportRules[sport]?.game
  if (!rules || !('phases' in rules)) throw new Error(sport)
  return rules
}

test('the score is always the sum of the periods and never decreases', () => {
  const game = new TimedGame(timed('AMERICAN_FOOTBALL'), 0.6, new Random(7))
  let before = 0
  for (let seconds = 0; seconds <= game.length; seconds += 60) {
    const { score, periods } = game.at(seconds)
    const sum = periods.reduce((total, [home, away]) => total + home + away, 0)
    expect(sum).toBe(score[0] + score[1])
    expect(sum).toBeGreaterThanOrEqual(before)
    before = sum
  }
})

test('a corrected score persists and later plays add to it', () => {
  const game = new TimedGame(timed('BASKETBALL'), 0.5, new Random(3))
  const end = game.at(game.length).score
  const middle = game.at(1000).score
  game.correct(1000, [0, 99])
  expect(game.at(999).score).not.toEqual([0, 99])
  expect(game.at(1000).score).toEqual([0, 99])
  // The correction is stored as extra plays, so points scored after second 1000 still count: a
  // side with 50 then and 90 at the end, corrected to 99, finishes on 139.
  expect(game.at(game.length).score).toEqual([end[0] - middle[0], end[1] - middle[1] + 99])
})

test('a tennis match ends when one side has two sets, and points use tennis notation', () => {
  for (let seed = 1; seed < 30; seed++) {
    const game = new SetGame({ points: 4, gamesPerSet: 6, sets: 2, secondsPerPoint: 25 }, 0.52, new Random(seed))
    const { score, phase } = game.at(game.length)
    expect(Math.max(...score)).toBe(2)
    expect(phase.matchPeriod).toBe('MATCH_COMPLETED')
    // Without a `length` a rally takes exactly 25 seconds, so each step lands on a new point.
    for (let at = 0; at < game.length; at += 25) {
      const points = game.at(at).main.values.map((values) => values[2])
      expect(points.every((value) => ['0', '15', '30', '40', 'A'].includes(String(value)))).toBe(true)
      expect(points.join()).not.toBe('A,A')
    }
  }
})
