/*
 * Keeps a websocket per client and forwards the pushes of the account that logged in on it, and
 * the jackpots on request. The state of a connection lives in the closures of `open`: `leave`
 * undoes the current login and `stopJackpots` ends the current timer. Both start as functions that
 * do nothing, so they can be called at any time, and both run when the socket closes.
 */
import { balancePush } from '@sandbox/world/accounts/Accounts'
import type { World } from '@sandbox/world/World'
import type { WebSocket } from 'ws'
import { is } from '@/core/wire/checks'
import { readAccountFrame, streamLimits } from '@/core/wire/wire'
import { OpenSockets } from './OpenSockets'

const jackpotsEvery = 5_000

/** Pushes an account's balance, bet and deposit updates. The token arrives in a frame, never in the URL. */
export class AccountStream {
  readonly #world: World
  readonly #sockets: OpenSockets

  constructor(world: World) {
    this.#world = world
    this.#sockets = new OpenSockets(world.timers)
  }

  open(socket: WebSocket) {
    this.#sockets.add(socket)
    let leave = () => {}
    const send = (text: string) => {
      // Pushes and timers can fire while the socket is closing, and their text is then dropped.
      if (socket.readyState === socket.OPEN) socket.send(text)
    }

    const logIn = (token: unknown, after: unknown) => {
      // A new login first ends the one before it, even if the new token is then refused. Otherwise
      // the socket would go on getting the pushes of the former account.
      leave()
      leave = () => {}
      const session = typeof token === 'string' ? this.#world.accounts.sessionOf(token) : undefined
      if (!session) return send('{"LoginReply":{"status":"NOT_LOGGED_IN"}}')
      const { account } = session
      send('{"LoginReply":{"status":"OK"}}')
      // Without a number there is nothing to replay. With one, the pushes after it are sent: a
      // client that saw 5 gets 6 and 7. If the account cannot tell what followed that number,
      // `missed` is empty of any list and the balance is sent instead.
      const missed = typeof after === 'number' ? account.pushes.after(after) : []
      for (const text of missed ?? []) send(text)
      // A push of the current state reuses the last sequence number, as it is not a new event.
      const present = (push: Record<string, unknown>) => send(JSON.stringify({ n: account.pushes.last, ...push }))
      if (!missed) present(balancePush(account))
      present({ OpenbetsCount: { total: account.openBets } })
      // Listening starts after the replay, and nothing is awaited in between, so no push is lost
      // or overtakes an older one.
      leave = account.pushes.listen((text) => {
        if (this.#world.accounts.isLive(session)) send(text)
      })
    }

    let stopJackpots = () => {}
    const sendJackpots = () => send(JSON.stringify({ Response: { JackpotsFeed: this.#world.casino.jackpotsFeed() } }))
    const followJackpots = ({ unsubscribe }: Record<string, unknown>) => {
      // A repeated request replaces the timer, so a client never has two running.
      stopJackpots()
      if (unsubscribe) return
      sendJackpots()
      stopJackpots = this.#world.timers.every(jackpotsEvery, sendJackpots)
    }

    socket.on('message', (data, isBinary) => {
      const frame = isBinary ? undefined : readAccountFrame(String(data))
      // A binary or unreadable frame ends the connection instead of being skipped.
      if (!frame) return socket.close(streamLimits.violation)
      if (frame.Ping) send('{"Pong":{}}')
      else if (frame.Logout) leave()
      else if (is.record(frame.CasinoJackpotSubscriptionRequest)) followJackpots(frame.CasinoJackpotSubscriptionRequest)
      else if (typeof frame.Login === 'object' && frame.Login !== null) {
        const { sessionToken, after } = frame.Login as Record<string, unknown>
        logIn(sessionToken, after)
      }
    })
    socket.on('close', () => {
      stopJackpots()
      leave()
    })
  }

  closeAll(code: number) {
    this.#sockets.closeAll(code)
  }
}
