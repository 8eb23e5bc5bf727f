import { runInAction } from 'mobx'
import { core } from '@/core'
import { takeEvent } from '@/core/sports/records'
import { startCore } from '@/core/test/fakeBackend'
import { clockText } from './matchClock'

const [soccer, basketball] = [10001, 10002]

beforeAll(() => startCore())

function report(matchPeriod: string, elapsedTimeSeconds: number, compId = soccer) {
  const simpleMatchState = { matchPeriod, elapsedTimeSeconds }
  return takeEvent({ id: 900, compId, state: 'INPLAY', simpleMatchState }, 'snapshot')!
}

const pass = (seconds: number) => runInAction(() => (core.ticker._elapsedTime += seconds))

test('the clock keeps running between updates, and each update corrects it', () => {
  const event = report('IN_FIRST_HALF', 125)
  expect(clockText(event)).toBe('02:05')
  pass(3)
  expect(clockText(event)).toBe('02:08')
  report('IN_FIRST_HALF', 130)
  expect(clockText(event)).toBe('02:10')
})

test('a new period with the old value does not set the clock back, and a break does not count', () => {
  const event = report('IN_FIRST_QUARTER', 400, basketball)
  const texts = [clockText(event)]
  const next = (matchPeriod: string, seconds: number) => {
    pass(seconds)
    texts.push(clockText(event))
    report(matchPeriod, 400, basketball)
    texts.push(clockText(event))
  }
  next('AT_END_OF_FIRST_QUARTER', 20)
  next('IN_SECOND_QUARTER', 60)
  next('IN_THIRD_QUARTER', 5)
  expect(texts).toEqual(['06:40', '07:00', '07:00', '07:00', '07:00', '07:05', '07:05'])
})

test.each([
  ['AT_HALF_TIME', 2860, soccer, '45:00'],
  ['AT_FULL_TIME', 5700, soccer, '90:00'],
  ['MATCH_COMPLETED', 5700, soccer, '90:00'],
  ['AT_HALF_TIME', 720, basketball, '12:00'],
  ['IN_HALF_TIME', 2860, soccer, '47:40'],
  ['AT_HALF_TIME', 0, soccer, '00:00'],
])('in the state %s at %d seconds the clock is stopped', (period, elapsed, competition, text) => {
  const event = report(period, elapsed, competition)
  const first = clockText(event)
  pass(5)
  expect([first, clockText(event)]).toEqual([text, text])
})

test('long games and whole minutes', () => {
  expect(clockText(report('IN_OVERTIME', 6000))).toBe('100:00')
  expect(clockText(report('IN_SECOND_HALF', 2705), 'mm')).toBe("45' Min")
})
