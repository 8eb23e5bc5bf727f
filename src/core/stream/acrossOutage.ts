import { sportWS } from './sportWS'

/** Runs a load, and again if it fails although the stream has opened since: it was sent before the network was back. */
export async function acrossOutage<Value>(load: () => Promise<Value>): Promise<Value> {
  const { openings } = sportWS.socket
  try {
    const value = await load()
    // The network is back, while the stream may still wait for half a minute.
    sportWS.socket.hurry()
    return value
  } catch (error) {
    if (openings === sportWS.socket.openings) throw error
    return acrossOutage(load)
  }
}
