import { makeAutoObservable, observableRef, reaction, runInAction, when } from 'mobx'
import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { PROVIDER_LAUNCH_AGGREGATORS, STOP_AUTOPLAY_COMMANDS } from '@/casino/casinoConstants'
import { casinoStore } from '@/casino/casinoStore'
import { pragmaticLiveStore } from '@/casino/pragmaticLiveStore'
import { recentlyPlayed } from '@/casino/recentlyPlayed'
import { domainStore } from '@/config/domainStore'
import { refusalOf } from '@/core/errors'
import type { RelayCommand } from '@/core/wire/gameRelay'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { casinoApi } from '@/net/requests/casino'
import { device } from '@/platform/device'
import { devWarn } from '@/platform/devWarn'
import { lockPortrait, unlockOrientations } from '@/platform/orientation'
import { hostOf, isLoopback } from '@/platform/url'
import { accountStore } from '@/session/account/accountStore'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import type { WebViewHandle } from '@/ui/webView/webViewTypes'

/** On iOS these games come from the device's own server, which uses plain HTTP. A remote host keeps its scheme. */
function forLocalServer(url: string): string {
  const escaped = url.replaceAll(' ', '%20')
  return isLoopback(new URL(escaped).host) ? escaped.replace(/^https:/i, 'http:') : escaped
}

/** The server refuses real play until it has checked the location, which just after a login it has not. */
async function confirmLocation(): Promise<void> {
  if (!Globals.Features('geocomply.enabled') || geoComplyStore.inApprovedState) return
  if (!geoComplyStore.loading) void geoComplyStore.callCheck('FORCE_CHECK')
  await when(() => !geoComplyStore.loading)
}

/** Launches and closes the store's selected game. One instance lives for the whole run, with or without its view. */
export class CasinoGameLaunchPM {
  /** Kept after a close. */
  game: CasinoGameInfo | null = null
  url = ''
  readonly webViewRef: { current: WebViewHandle | null } = { current: null }
  /** Grows with each launch and close, so that a late answer can tell that it is no longer wanted. */
  private turn = 0

  constructor() {
    makeAutoObservable<this, 'turn'>(this, { game: observableRef, webViewRef: false, turn: false }, { autoBind: true })
  }

  get gameName(): string {
    return this.game?.name ?? ''
  }

  get gameAggregator(): string {
    return this.game?.aggregator ?? ''
  }

  mount(): void {
    reaction(
      () => !casinoStore.isInGame && casinoStore.selectedGame,
      (game) => game && void this.launchGame(game, casinoStore.isSelectedGameDemoMode),
    )
    reaction(
      () => accountStore.accountId,
      (_, before) => before !== undefined && this.onClose(),
    )
  }

  onClose(): void {
    if (!casinoStore.selectedGame) return
    this.turn += 1
    if (accountStore.account) {
      const closing = casinoApi.closeRealityCheck(this.gameAggregator)
      if (closing) closing.catch((error: unknown) => devWarn('The reality check was not closed', error))
      void recentlyPlayed.reload()
    }
    lockPortrait()
    casinoStore.stopIosServer()
    this.url = ''
    casinoStore.removeSelectedGame()
    casinoStore.setInGame(false)
  }

  /** A link to the operator's own site leaves the game and opens in the app. */
  onNavigate(url: string): 'load' | 'stop' {
    if (!domainStore.isWebsiteUrl(url)) return 'load'
    // The search that the game came from would return and cover the link's page.
    casinoStore.closeSearchAllModal()
    webToAppRoute(url)
    this.onClose()
    return 'stop'
  }

  onWebViewMessage(text: string): void {
    casinoStore.onGameMessage(text, this.stopGameAutoplay)
  }

  stopGameAutoplay(): void {
    const command = STOP_AUTOPLAY_COMMANDS[this.gameAggregator]
    if (command) this.webViewRef.current?.post({ stopAutoplay: command } satisfies RelayCommand)
  }

  private async launchGame(game: CasinoGameInfo, demo: boolean): Promise<void> {
    const turn = ++this.turn
    casinoStore.setInGame(true)
    this.game = game
    this.url = ''
    if (game.aggregator === 'PRAGMATICPLAY' && game.type === 'Live games') {
      pragmaticLiveStore.init()
      pragmaticLiveStore.sdk?.subscribeToGameIfExists(game.rgsGameId)
    }

    if (!demo) await confirmLocation()
    if (turn !== this.turn) return

    const answer = await this.getUrl(game, demo).then(
      (url) => ({ url, errType: '' }),
      (error: unknown) => ({ url: '', errType: refusalOf(error).errType }),
    )
    runInAction(() => {
      if (turn !== this.turn) {
        casinoStore.downloadSessionCancled = false
      } else if (hostOf(answer.url)) {
        this.url = answer.url
        casinoStore.trackGameLaunch(game)
        unlockOrientations()
      } else {
        this.onClose()
        casinoStore.handleGetUrlException(answer.errType)
      }
    })
  }

  private async getUrl(game: CasinoGameInfo, demo: boolean): Promise<string> {
    const { aggregator = '', rgsGameId } = game
    if (aggregator === 'OGS')
      return casinoStore.getOGSUrl(Number(rgsGameId), game.rgsGameCode ?? '', Globals.language, !demo)
    if (!PROVIDER_LAUNCH_AGGREGATORS.includes(aggregator)) return (demo ? game.gameDemoUrl : game.gameRealUrl) ?? ''
    const { url } = await casinoApi.getCasinoGameUrl(aggregator, rgsGameId, 'en', demo)
    return aggregator === 'PARIPLAY' && device.isIos ? forLocalServer(url) : url
  }
}

export const casinoGameLaunch = new CasinoGameLaunchPM()
