import { classicClient } from './classicClient'
import { betsClassicReplies } from './replies/bets'
import { segmentClassicReplies } from './replies/segment'
import { sessionClassicReplies } from './replies/session'
import { sportsClassicReplies } from './replies/sports'
import { betsClassicRequests } from './requests/bets'
import { segmentClassicRequests } from './requests/segment'
import { sessionClassicRequests } from './requests/session'
import { sportsClassicRequests } from './requests/sports'

/** The classic API, as far as the first load needs it. A lazy feature has its own client: `accountClassicApi`, … */
export const sportsbookApi = classicClient(
  {
    ...sessionClassicReplies,
    ...segmentClassicReplies,
    ...sportsClassicReplies,
    ...betsClassicReplies,
  },
  {
    ...sessionClassicRequests,
    ...segmentClassicRequests,
    ...sportsClassicRequests,
    ...betsClassicRequests,
  },
)
