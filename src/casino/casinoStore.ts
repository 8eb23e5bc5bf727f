import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { domainStore } from '@/config/domainStore'
import { core } from '@/core'
import { casino } from '@/core/casino/casino'
import { refusalOf } from '@/core/errors'
import { serialize } from '@/core/url'
import { entriesOf, listOf, read, readValue, recordOf } from '@/core/wire/readers'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { casinoApi } from '@/net/requests/casino'
import { segmentStore } from '@/net/segmentStore'
import type { JackpotsFeed } from '@/net/WebSocketEventEmitter'
import { device } from '@/platform/device'
import { CasinoModule, type DownloadProgress } from '@/platform/nativeModules/casinoModule'
import { httpScheme } from '@/platform/url'
import { accountStore } from '@/session/account/accountStore'
import { depositLimitExceedance } from '@/session/compliance/depositLimitExceedance'
import { showAlert } from '@/ui/overlays/showAlert'
import { ALL_PROVIDERS, ANIMATION_HANDLED_AGGREGATORS } from './casinoConstants'
import { hasTaxNotice, isRoundEnd, notifyOnW2GTaxEvent, type W2GEvent } from './game/taxNotice'

export interface SelectorEntry {
  key: string
  value: string
}

const allProviders = { key: 'casino.all_providers', value: ALL_PROVIDERS }

const readAggregatorJackpots = recordOf({ aggregator: read.text, jackpots: listOf(read.record) })
const readJackpot = recordOf({ gameIds: listOf(read.text), value: readValue })

/** The game being played, the state that the lobby's widgets share, jackpots and tax notices. */
export class CasinoStore {
  selectedGame: CasinoGameInfo | null = null
  isSelectedGameDemoMode = false
  /** The selected game is launching or open. */
  isInGame = false
  /** The native module is downloading a game. */
  ogsInprogress = false
  downloadSessionCancled = false

  showSearchAllModal = false
  availableProviders: readonly SelectorEntry[] = [allProviders]
  selectedProvider = ALL_PROVIDERS
  /** Counts the changes of `selectedProvider`; each one overrides a choice made inside a widget. */
  providerChanges = 0
  sortOrder = ''
  availableGames: readonly string[] = []

  jackpotData: JackpotsFeed | undefined = undefined
  private followsJackpots = false
  /** Big wins whose notices wait for the end of the round. */
  private pendingTaxEvents: W2GEvent[] = []

  constructor() {
    makeAutoObservable<this, 'followsJackpots' | 'pendingTaxEvents'>(
      this,
      {
        selectedGame: observableRef,
        availableProviders: observableRef,
        availableGames: observableRef,
        jackpotData: observableRef,
        followsJackpots: false,
        pendingTaxEvents: false,
      },
      { autoBind: true },
    )
  }

  // The game

  get selectedGameAggregator(): string {
    return this.selectedGame?.aggregator ?? ''
  }

  /** Selects the game; `CasinoGameLaunchPM` then launches it. The second press of a double one opens it no second time. */
  launchGame(demo: boolean, game: CasinoGameInfo): void {
    if (game === this.selectedGame && demo === this.isSelectedGameDemoMode) return
    this.isInGame = false
    this.selectedGame = game
    this.isSelectedGameDemoMode = demo
  }

  setInGame(isInGame: boolean): void {
    this.isInGame = isInGame
  }

  removeSelectedGame(): void {
    this.selectedGame = null
    this.isSelectedGameDemoMode = false
    this.showPendingTaxNotices()
  }

  /** Nothing of the launch URL is tracked: it holds the game's session id. */
  trackGameLaunch({ category, provider, name, rgsGameId }: CasinoGameInfo): void {
    analyticsStore.track(core.analytics.actions.casinoGameOpen, {
      type: category,
      game_manufacturer: provider,
      game_name: name,
      game_id: rgsGameId,
    })
  }

  /** Rejects when the operator's settings fail to load or the server refuses the game. */
  async getOGSUrl(gameId: number, gameCode: string, language: string, real = false): Promise<string> {
    const host = Globals.Features(`casino.ogsDomains.${domainStore.selectedDomain.name}`)
    if (!host) throw new Error('This environment has no game host')
    const { apiOperatorId } = await casinoApi.getOperatorId()
    const url = `${httpScheme(host)}://${host}/game/?${serialize({
      nogsoperatorid: parseInt(apiOperatorId, 10),
      nogsgameid: gameId,
      nogsmode: real ? 'real' : 'demo',
      nogslang: language,
      nogscurrency: accountStore.currency || 'usd',
      device: 'mobile',
    })}`
    if (!real) return url
    const token = await casinoApi.getLocalToken('OGS', { extGameId: gameCode }).catch((error: unknown) => {
      if (refusalOf(error).errType) throw error
      // The game's own page reports a missing session.
      return ''
    })
    return `${url}&${serialize({ accountid: accountStore.accountId, sessionid: token })}`
  }

  /** `errType` is empty when the launch failed without a refusal. */
  handleGetUrlException(errType: string): void {
    // Bets and deposits spell this code differently.
    if (/lifetime.deposit.limit/i.test(errType)) return depositLimitExceedance()
    const message =
      (errType && Globals.translate(`casino.get_game_url_exception.${errType.toLowerCase()}`)) ||
      Globals.translate('casino.launch_failed')
    showAlert('Error', message, [{ text: Globals.translate('popup.ok') }])
  }

  setInprogressValues(payload: DownloadProgress): void {
    if (typeof payload === 'boolean') this.ogsInprogress = payload
    else if (payload === 'downloadSessionCancled') this.downloadSessionCancled = true
  }

  stopIosServer(): void {
    if (device.isIos) CasinoModule.stopServer()
  }

  // Tax notices

  onW2GEventSocketStream(event: W2GEvent): void {
    if (!hasTaxNotice(event)) return
    this.pendingTaxEvents.push(event)
    if (!ANIMATION_HANDLED_AGGREGATORS.includes(this.selectedGameAggregator)) this.showPendingTaxNotices()
  }

  onGameMessage(text: string, stopAutoplay?: () => void): void {
    if (!this.pendingTaxEvents.length || !isRoundEnd(this.selectedGameAggregator, text)) return
    stopAutoplay?.()
    this.showPendingTaxNotices()
  }

  private showPendingTaxNotices(): void {
    for (const event of this.pendingTaxEvents.splice(0)) notifyOnW2GTaxEvent(event)
  }

  // Jackpots

  /** Called again inside the casino, it renews the subscription with the current brand and currency. */
  jackpotSubscribeController(inCasino: boolean): void {
    if (!inCasino && !this.followsJackpots) return
    this.followsJackpots = inCasino
    core.accountWS.send({
      CasinoJackpotSubscriptionRequest: {
        brandCode: segmentStore.brandCode,
        currency: accountStore.currency,
        unsubscribe: !inCasino,
      },
    })
  }

  jackpotSocketStream(feed: JackpotsFeed): void {
    if (this.followsJackpots) this.jackpotData = feed
  }

  /** By aggregator in lower case, then by game. Of several entries the first counts. */
  private get jackpots(): Map<string, Map<string, string>> {
    const entries = entriesOf(this.jackpotData?.jackpots, readAggregatorJackpots).toReversed()
    return new Map(
      entries.map(({ aggregator, jackpots: [first] }) => {
        const details = entriesOf(first?.jackpotDetails, readJackpot).toReversed()
        const values = details.flatMap(({ gameIds, value }) => gameIds.map((id) => [id, String(value)] as const))
        return [aggregator.toLowerCase(), new Map(values)]
      }),
    )
  }

  jackpotOf({ aggregator, rgsGameId }: CasinoGameInfo): string | undefined {
    return this.jackpots.get(aggregator?.toLowerCase() ?? '')?.get(rgsGameId)
  }

  // The lobby

  /** True opens the modal; anything else toggles it. */
  toggleSearchAllModal(open?: boolean): void {
    this.showSearchAllModal = open || !this.showSearchAllModal
  }

  closeSearchAllModal(): void {
    this.showSearchAllModal = false
    casino.searchAllText = ''
  }

  setSelectedProvider({ value }: SelectorEntry): void {
    if (value !== this.selectedProvider) this.providerChanges += 1
    this.selectedProvider = value
  }

  setSortOrder({ value }: SelectorEntry): void {
    this.sortOrder = value
  }

  /** Adds the entries with a new value. */
  setAvailableProviders(entries: readonly SelectorEntry[]): void {
    const all = [...this.availableProviders, ...entries]
    const distinct = all.filter((entry, index) => all.findIndex(({ value }) => value === entry.value) === index)
    if (distinct.length > this.availableProviders.length) this.availableProviders = distinct
  }

  clearAvailableProviders(): void {
    this.availableProviders = [allProviders]
  }

  /** Adds the new names. */
  setAvailableGames(names: readonly string[]): void {
    this.availableGames = [...new Set([...this.availableGames, ...names])]
  }

  clearAvailableGames(): void {
    this.availableGames = []
  }

  /**
   * For another page or tab. The widgets can't do this when they are disposed, because the page's list also unmounts
   * those that scroll out of view.
   */
  clearCasino(): void {
    casino.searchFilter = ''
    this.clearAvailableGames()
    this.clearAvailableProviders()
    this.setSelectedProvider(allProviders)
    // Not the default order of the filter bar: the lobby has no bar, and its rows have an order of their own.
    this.sortOrder = ''
  }
}

export const casinoStore = new CasinoStore()
