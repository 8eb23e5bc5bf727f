import { request } from '@/core/http'
import { options } from '@/core/options'
import { readCatalogue } from '@/core/wire/wireCasino'
import { writable } from '@/core/writable'
import { CasinoGames } from './casinoGames'
import { PragmaticLive } from './PragmaticLive'

const casinoGames = new CasinoGames()
let loading: Promise<void> | undefined
let lastReply = ''

async function load(): Promise<void> {
  const reply = await request('GET', ['casino', 'games'], { query: { brand: options.brand } })
  // Every casino page asks again. An unchanged catalogue keeps its objects, so that no tile redraws.
  const text = JSON.stringify(reply)
  if (text === lastReply) return
  const catalogue = readCatalogue(reply)
  if (!catalogue) throw new Error('The reply is not a catalogue')
  lastReply = text
  casinoGames.setCatalogue(catalogue)
}

/** The core's casino service. It is no member of `core`, which keeps it out of the first load. */
export const casino = Object.assign(
  writable({
    /** Narrows the games of every casino widget. */
    searchFilter: '',
    /** The text that the search bar hands to the search modal. */
    searchAllText: '',
  }),
  {
    casinoGames,
    stores: { PragmaticLive },
    /** Loads the catalogue; calls in flight share one request. A failure rejects and keeps the old games. */
    init: (): Promise<void> => (loading ??= load().finally(() => (loading = undefined))),
  },
)
