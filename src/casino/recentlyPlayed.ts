import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { casino } from '@/core/casino/casino'
import { casinoApi } from '@/net/requests/casino'

/** The account's last games. They are shown from the catalogue, which `start` empties at logout. */
export const recentlyPlayed = new Resource(() => casinoApi.getRecentlyPlayedGames(), {
  onValue: (plays) =>
    casino.casinoGames.setRecentlyPlayedGames(
      plays.map(({ gameId }) => gameId),
      Globals.Features('casino.tenRecentlyPlayed'),
    ),
})
