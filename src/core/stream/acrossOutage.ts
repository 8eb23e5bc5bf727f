import { when } from 'mobx'
import { isDefiniteRefusal } from '@/core/errors'
import { sportWS } from './sportWS'

/** A phone that is taken out of the pocket has its connection back within a second or two. */
const shortOutage = 3000

/**
 * Runs a load, and once more if it soon failed and the stream has opened since: the network is back only now. While the
 * stream is down, the second try waits for it a moment, so that no error flashes up. A failure that is `shown` already
 * needs neither.
 */
export async function acrossOutage<Value>(load: () => Promise<Value>, shown = false): Promise<Value> {
  const { socket } = sportWS
  const { openings } = socket
  const start = performance.now()
  try {
    const value = await load()
    // The network is back, while the stream may still wait for half a minute.
    socket.hurry()
    return value
  } catch (error) {
    if (shown || isDefiniteRefusal(error) || performance.now() - start > shortOutage) throw error
    const isDown = openings > 0 && !socket.isOpen
    if (isDown) await when(() => socket.isOpen, { timeout: shortOutage }).catch(() => {})
    else if (openings === socket.openings) throw error
    return load()
  }
}
