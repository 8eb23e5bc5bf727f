import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'
import { liveEvent } from '@/sports/test/liveEvent'
import { matchStatus } from './matchStatus'

test.each([
  ['Q3', '3rd Quarter'],
  ['End P1', 'End of 1st'],
  ['Top 8', 'Top 8'],
  ['', ''],
])('the state "%s" reads "%s"', (status, text) => {
  const texts: Record<string, string> = enUs
  Globals.install({ codes: Globals, texts: (key) => texts[key], language: 'en-us', oddsType: '' })
  const scores = { status, mainScore: { A: [0], B: [0] }, fields: ['T'], inplayScore: '0-0' }
  expect(matchStatus(liveEvent({ state: 'INPLAY', scores }))).toBe(text)
})
