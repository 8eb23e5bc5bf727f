import { makeAutoObservable, observable, runInAction } from 'mobx'
import { Resource } from '@/base/Resource'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { refusalOf } from '@/core/errors'
import { is } from '@/core/wire/checks'
import { CriticalRequest, NOT_CARRIED_OUT, type Outcome } from '@/net/CriticalRequest'
import type { SpinReply, SpinWheel, WheelReward, WonBonus } from '@/net/replies/rewards'
import { rewardsApi } from '@/net/requests/rewards'
import type { BonusInput } from '@/rewards/bonuses/bonusInput'
import { accountStore } from '@/session/account/accountStore'
import { showAlert } from '@/ui/overlays/showAlert'
import { wheelResultMessage } from './wheelRewards'

/** The code that the app sets itself. The server has more, and any of them is stored as it comes. */
export const SpinWheelError = { UNKNOWN_ERROR: 'UNKNOWN_ERROR' } as const

/** A refusal's code is a reply, also with a 4xx. */
function takeCode(error: unknown): SpinReply {
  const { errorCode } = refusalOf(error).body
  if (is.text(errorCode)) return { errorCode }
  throw error
}

/** Each bet has its own, so that requests for several bets can overlap and none is spun twice. */
class WheelRequests {
  readonly offer: Resource<{ spinWheel?: SpinWheel | undefined }>
  readonly spin: CriticalRequest<[SpinWheel], SpinReply>

  constructor(betId: number) {
    this.offer = new Resource(() => rewardsApi.getSpinWheelSections(betId))
    this.spin = new CriticalRequest<[SpinWheel], SpinReply>({
      send: ({ spinWheelTemplateId }) => rewardsApi.getSpinWheelWinner(spinWheelTemplateId, betId).catch(takeCode),
      // A code says all, also to a copy. Looking it up would take a wheel that has ended for one that was spun.
      verdict: ({ bonus, errorCode }) => (bonus || errorCode ? 'confirmed' : 'unknown'),
      // A wheel that is no longer offered has been spun, or has ended. It can't be spun again.
      holds: async () => (await this.offer.load()) && !this.offer.value?.spinWheel,
      recognisesCopies: true,
    })
  }
}

const byBet = <Value>() => observable.map<number, Value>({}, { deep: false })

/** The reward wheels offered on a receipt, and their results. The server picks the reward; the wheel only shows it. */
class SpinWheelStore {
  /** The bet whose wheel turns full screen. */
  activeBetId: number | null = null
  /** The bet whose won bonus shows in a popup. */
  popupBetId: number | null = null
  readonly betWheelMap = byBet<SpinWheel>()
  readonly wheelSpinResultMap = byBet<WheelReward>()
  readonly wheelSpinErrorMap = byBet<string>()
  readonly wonBonusMap = byBet<WonBonus>()
  private readonly requests = byBet<WheelRequests>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isModalOpen(): boolean {
    return this.activeBetId !== null
  }

  get activeWheel(): SpinWheel | undefined {
    return this.activeBetId === null ? undefined : this.betWheelMap.get(this.activeBetId)
  }

  get activeWheelSpinResult(): WheelReward | undefined {
    return this.activeBetId === null ? undefined : this.wheelSpinResultMap.get(this.activeBetId)
  }

  get popupBonus(): WonBonus | undefined {
    return this.popupBetId === null ? undefined : this.wonBonusMap.get(this.popupBetId)
  }

  /** As the account holds it: the spin's reply has only the offer's own dates, not until when this win is valid. */
  get popupData(): BonusInput | undefined {
    const held = promotionsStore.promotions.value?.activeEntitlements ?? []
    const [newest] = held
      .filter(({ bonus }) => bonus.id === this.popupBonus?.id)
      .sort((one, other) => Number(other.data.optInTime) - Number(one.data.optInTime))
    return newest ?? this.popupBonus
  }

  isLoading(betId: number): boolean {
    const { offer, spin } = this.requests.get(betId) ?? {}
    return Boolean(offer?.isLoading || spin?.isRunning)
  }

  /** Neither won nor failed. A spin that got no answer can be repeated, as the server draws only once for a bet. */
  isUnspun(betId: number): boolean {
    const error = this.wheelSpinErrorMap.get(betId)
    return !this.wheelSpinResultMap.has(betId) && (!error || error === NOT_CARRIED_OUT)
  }

  /** A bet without a wheel is nothing to report, and neither is a failure: the offer is an extra. */
  async loadWheelSections(betId: number): Promise<void> {
    const requests = this.requests.get(betId) ?? new WheelRequests(betId)
    this.requests.set(betId, requests)
    const wheel = (await requests.offer.load())?.spinWheel
    if (wheel && this.requests.has(betId)) runInAction(() => this.betWheelMap.set(betId, wheel))
  }

  /** Spins on the server, and resolves with the reward won. */
  async spinTheWheel(betId: number): Promise<WheelReward | undefined> {
    const wheel = this.betWheelMap.get(betId)
    const requests = this.requests.get(betId)
    if (!wheel || !requests || !this.isUnspun(betId)) return undefined
    this.wheelSpinErrorMap.delete(betId)
    const outcome = await requests.spin.run(wheel)
    if (outcome.kind === 'ignored') return undefined
    void promotionsStore.getPromotions()
    void accountStore.fetchAccountBalance()
    return this.takeOutcome(betId, wheel, outcome)
  }

  /** Spins, then shows the wheel turning to the reward. Without a slice to stop on, the result line alone shows it. */
  async openModal(betId: number): Promise<void> {
    const reward = await this.spinTheWheel(betId)
    if (!reward) return
    const isReceiptOpen = this.betWheelMap.has(betId)
    if (!isReceiptOpen) showAlert('Spin Wheel', wheelResultMessage(reward))
    // One wheel at a time: a second win meanwhile shows in its result line.
    else if ((reward.sliceCount ?? 0) >= 1 && !this.isModalOpen) runInAction(() => (this.activeBetId = betId))
  }

  closeModal(): void {
    this.activeBetId = null
  }

  showPopup(betId: number): void {
    this.popupBetId = betId
  }

  closePopup(): void {
    this.popupBetId = null
  }

  /** The receipt is closing, or the customer has logged out. */
  clearAllData(): void {
    this.closeModal()
    this.closePopup()
    const { betWheelMap, wheelSpinResultMap, wheelSpinErrorMap, wonBonusMap, requests } = this
    for (const map of [betWheelMap, wheelSpinResultMap, wheelSpinErrorMap, wonBonusMap, requests]) map.clear()
  }

  private takeOutcome(betId: number, wheel: SpinWheel, outcome: Outcome<SpinReply>) {
    const bonus = outcome.kind === 'confirmed' ? outcome.reply?.bonus : undefined
    const reward = bonus && wheel.rewards.find(({ bonusCampaignId }) => String(bonusCampaignId) === String(bonus.id))
    if (bonus && reward) {
      this.wonBonusMap.set(betId, bonus)
      this.wheelSpinResultMap.set(betId, reward)
    } else this.wheelSpinErrorMap.set(betId, errorCodeOf(outcome) || SpinWheelError.UNKNOWN_ERROR)
    return reward
  }
}

function errorCodeOf(outcome: Outcome<SpinReply>): string | undefined {
  if (outcome.kind === 'confirmed') return outcome.reply?.errorCode
  return outcome.kind === 'refused' && outcome.refusal.code !== NOT_CARRIED_OUT ? undefined : NOT_CARRIED_OUT
}

export const spinWheelStore = new SpinWheelStore()
