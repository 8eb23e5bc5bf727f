import { isDefiniteRefusal } from '@/core/errors'
import { sportWS } from './sportWS'

/** Runs a load, and once more if it got no answer and the stream has opened since: the network is back only now. */
export async function acrossOutage<Value>(load: () => Promise<Value>): Promise<Value> {
  const { openings } = sportWS.socket
  try {
    const value = await load()
    // The network is back, while the stream may still wait for half a minute.
    sportWS.socket.hurry()
    return value
  } catch (error) {
    if (isDefiniteRefusal(error) || openings === sportWS.socket.openings) throw error
    return load()
  }
}
