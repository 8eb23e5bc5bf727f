import { observable, runInAction } from 'mobx'
import { LiveSocket } from '@/core/stream/sockets'
import { dropNulls } from '@/core/wire/dropNulls'
import { parseJson } from '@/core/wire/parseJson'
import { readLiveTable, type LiveTable } from '@/core/wire/wireCasino'
import { devWarn } from '@/platform/devWarn'
import { hostOf } from '@/platform/url'

/** Follows the state of live-dealer tables on their supplier's feed. */
export class PragmaticLive {
  /** By `rgsGameId`. Emptied while the feed is down, so that no tile shows old results as live. */
  readonly gameData: Record<string, LiveTable | undefined> = observable({}, {}, { deep: false })
  readonly socket: LiveSocket
  private readonly subscribed = new Set<string>()

  constructor(
    private readonly url: string,
    private readonly casinoId: string,
  ) {
    this.socket = new LiveSocket({
      url,
      onOpen: () => this.subscribed.forEach(this.subscribeToGameIfExists),
      onText: (text) => this.read(text),
      onClosed: () => runInAction(() => this.subscribed.forEach((id) => delete this.gameData[id])),
    })
  }

  init(): void {
    // The URL comes from the server's settings, and the WebSocket constructor throws on a bad one.
    if (this.url.startsWith('ws') && hostOf(this.url.replace('ws', 'http'))) this.socket.start()
    else devWarn('The URL of the live tables is not valid')
  }

  /** A table that the supplier does not know stays without a record. */
  subscribeToGameIfExists = (rgsGameId: string): void => {
    this.subscribed.add(rgsGameId)
    this.socket.send(JSON.stringify({ casinoId: this.casinoId, subscribe: rgsGameId }))
  }

  private read(text: string): void {
    const frame = parseJson(text)
    if (frame === undefined) devWarn('The live tables sent an invalid frame')
    const table = readLiveTable(dropNulls(frame))
    if (table && this.subscribed.has(table.rgsGameId)) runInAction(() => (this.gameData[table.rgsGameId] = table))
  }
}
