/*
 * Tracks sockets so that they can be closed together, and gives each its own idle timer. Any
 * incoming message renews the time of last contact, and closing the socket stops the timer and
 * removes it from the set.
 */
import type { Timers } from '@sandbox/world/Timers'
import type { WebSocket } from 'ws'
import { streamLimits } from '@/core/wire/wire'

const idleCheckEvery = 5_000

/** The open sockets of one stream. A client that has been silent for too long is disconnected. */
export class OpenSockets {
  readonly #timers: Timers
  readonly #sockets = new Set<WebSocket>()

  constructor(timers: Timers) {
    this.#timers = timers
  }

  add(socket: WebSocket) {
    this.#sockets.add(socket)
    // Starts at the current time, so a client that never sends anything also gets the full idle
    // timeout.
    let lastMessageAt = this.#timers.now()
    const stopIdleCheck = this.#timers.every(idleCheckEvery, () => {
      if (this.#timers.now() - lastMessageAt > streamLimits.serverIdleTimeout) socket.terminate()
    })
    socket.on('message', () => void (lastMessageAt = this.#timers.now()))
    socket.on('close', () => {
      stopIdleCheck()
      this.#sockets.delete(socket)
    })
    socket.on('error', () => socket.terminate())
  }

  closeAll(code: number) {
    for (const socket of this.#sockets) socket.close(code)
  }
}
