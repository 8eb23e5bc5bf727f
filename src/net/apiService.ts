import { betsReplies } from './replies/bets'
import { segmentReplies } from './replies/segment'
import { sessionReplies } from './replies/session'
import { betsRequests } from './requests/bets'
import { segmentRequests } from './requests/segment'
import { sessionRequests } from './requests/session'
import { serviceClient } from './serviceClient'

/** The newer services, as far as the first load needs them. A lazy feature has its own client: `paymentsApi`, … */
export const apiService = serviceClient(
  { ...sessionReplies, ...segmentReplies, ...betsReplies },
  { ...sessionRequests, ...segmentRequests, ...betsRequests },
)
