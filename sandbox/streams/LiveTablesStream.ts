/*
 * Pushes roulette-style table states to one WebSocket client, computed from the world's clock
 * rather than stored. A valid message adds a live game to the socket's own set and gets that
 * table's state back at once. A timer per socket then sends every table in the set again after
 * each round, until the socket closes.
 */
import { imageUrlOf, type Game } from '@sandbox/world/casino/catalogue'
import { Random } from '@sandbox/world/Random'
import type { World } from '@sandbox/world/World'
import type { WebSocket } from 'ws'
import { readAccountFrame, streamLimits } from '@/core/wire/wire'
import type { LiveTable } from '@/core/wire/wireCasino'

const casinoId = 'sandbox-casino'

const roundTime = 8000
const dealers = ['Nadia', 'Marcus', 'Elena', 'Theo', 'Priya']
const redNumbers = [1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36]

/** Follows from the clock alone, so every client sees the same table. */
function tableOf(game: Game, { clock, site }: World): LiveTable {
  const round = Math.floor(clock.now() / roundTime)
  // The seed counts rounds back from the current one, so history stays consistent: round 101 with
  // roundsAgo 1 uses the same seed as round 100 with roundsAgo 0, and each result moves one place
  // down the list.
  const draw = (roundsAgo: number, most: number) => new Random((round - roundsAgo) * 1009 + game.id).whole(0, most)
  return {
    rgsGameId: game.rgsGameId,
    tableName: game.name,
    tableImage: imageUrlOf(game, site, 'landscape'),
    tableLimits: { minBet: 1, maxBet: 5000 },
    totalSeatedPlayers: 12 + draw(0, 9),
    dealer: { name: dealers[Math.floor(game.id / 20) % dealers.length] },
    last20Results: Array.from({ length: 20 }, (_, roundsAgo) => {
      const result = draw(roundsAgo, 36)
      return { result: String(result), color: result === 0 ? 'green' : redNumbers.includes(result) ? 'red' : 'black' }
    }),
  }
}

/** The live-casino supplier's feed: the state of each subscribed table, at once and after every round. */
export function openLiveTables(socket: WebSocket, world: World) {
  const tables = new Set<Game>()
  const send = (game: Game) => socket.send(JSON.stringify(tableOf(game, world)))
  const stopRounds = world.timers.every(roundTime, () => tables.forEach(send))

  socket.on('message', (data) => {
    const frame = readAccountFrame(String(data))
    // A frame that could not be read has no casinoId, so it fails this check as well and closes
    // the socket.
    if (frame?.casinoId !== casinoId) return socket.close(streamLimits.violation)
    const game = world.casino.find(String(frame.subscribe))
    // An unknown or non-live game is ignored and the connection stays open.
    if (game?.kind !== 'live') return
    tables.add(game)
    send(game)
  })
  socket.on('close', stopRounds)
  socket.on('error', () => socket.terminate())
}
