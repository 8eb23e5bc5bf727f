import { config } from './config'
import { refusalOf } from './errors'

/**
 * Sends a request again when a keep-alive has renewed the session's token while it was on its way: the server has
 * refused it unread. `ask` has to read the token anew.
 */
export async function withCurrentToken<Reply>(ask: () => Promise<Reply>): Promise<Reply> {
  const { session, accountId } = config
  try {
    return await ask()
  } catch (error) {
    const isRenewed = config.session !== session && accountId && config.accountId === accountId
    if (!isRenewed || refusalOf(error).code !== 'NOT_LOGGED_IN') throw error
  }
  return withCurrentToken(ask)
}
