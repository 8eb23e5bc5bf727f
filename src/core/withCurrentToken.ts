import { config } from './config'
import { refusalOf } from './errors'

/**
 * Sends a request again when a keep-alive has renewed the session's token while it was on its way: the server has
 * refused it unread. Never in a later session, where nobody waits for it. `ask` has to read the token anew.
 */
export async function withCurrentToken<Reply>(ask: () => Promise<Reply>): Promise<Reply> {
  const { session, epoch } = config
  try {
    return await ask()
  } catch (error) {
    const isRenewed = config.session !== session && config.epoch === epoch
    if (!isRenewed || refusalOf(error).code !== 'NOT_LOGGED_IN') throw error
  }
  return withCurrentToken(ask)
}
