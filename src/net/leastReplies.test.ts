import { isDefiniteRefusal, NoAnswerError } from '@/core/errors'
import { setCustomer } from '@/core/test/setCustomer'
import { fakeServer } from '@/test/fakeServer'
import { accountReplies } from './test/leastReplies/account'
import { betsReplies } from './test/leastReplies/bets'
import { bonusesReplies } from './test/leastReplies/bonuses'
import { casinoReplies } from './test/leastReplies/casino'
import { myBetsReplies } from './test/leastReplies/myBets'
import { paymentsReplies } from './test/leastReplies/payments'
import { registrationReplies } from './test/leastReplies/registration'
import { saferGamblingReplies } from './test/leastReplies/saferGambling'
import { segmentReplies } from './test/leastReplies/segment'
import { sessionReplies } from './test/leastReplies/session'
import { socialReplies } from './test/leastReplies/social'
import { sportsReplies } from './test/leastReplies/sports'

// Servers that send no more than they must, in every form that they may choose.

jest.mock('@/platform/devWarn')

const requests = [
  ...sessionReplies,
  ...segmentReplies,
  ...registrationReplies,
  ...accountReplies,
  ...betsReplies,
  ...myBetsReplies,
  ...paymentsReplies,
  ...bonusesReplies,
  ...casinoReplies,
  ...socialReplies,
  ...sportsReplies,
  ...saferGamblingReplies,
]
const rows = requests.flatMap(({ request, ask, replies }) =>
  replies.map((row) => ({ ...row, name: `${request}: ${row.form}`, ask })),
)

beforeAll(() => setCustomer({}))

test.each(rows)('$name', async ({ ask, reply, status, reads, refusal }) => {
  fakeServer(reply, status)
  const answer = await ask(reply).catch((error: unknown) => error)
  if (refusal) expect(isDefiniteRefusal(answer)).toBe(true)
  expect({ answer }).toMatchObject({ answer: refusal ?? reads })
})

test.each([
  [500, { timestamp: '2026-12-26T16:00:00Z', status: 500, error: 'Internal Server Error', path: '/' }],
  [503, { type: 'about:blank', title: 'Service Unavailable', status: 503 }],
  [502, '<html>Bad Gateway</html>'],
])('an error page with %d is no reply to any request', async (status, page) => {
  for (const { request, ask } of requests) {
    const sent = fakeServer(page, status)
    const answer = await ask(page).catch((error: unknown) => error)
    if (sent.length) expect({ request, answer }).toEqual({ request, answer: expect.any(NoAnswerError) })
  }
})
