import { makeAutoObservable, observable, runInAction, when } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { global } from '@/core/global'
import { session } from '@/core/session'
import { SocketSubscriptions } from '@/net/eventNames'
import type { CashoutOffer } from '@/net/replies/pushes'
import { myBetsApi } from '@/net/requests/myBets'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { accountStore } from '@/session/account/accountStore'
import { geoComplyStore, type ProofReason } from '@/session/location/geoComplyStore'
import { showAlert } from '@/ui/overlays/showAlert'
import type { OpenBet } from './betRecords'
import { CashOutImpl } from './CashOutImpl'
import { sendAutoCashout, sendCashout, type Answer, type LateAnswer, type Thresholds } from './cashoutRequests'
import {
  CashoutType,
  outcomeMessage,
  outcomeOf,
  type CashedOutRejection,
  type CashedOutResult,
  type Outcome,
} from './cashoutResults'

interface Calculation {
  bets: readonly OpenBet[]
  offers: readonly CashoutOffer[]
  /** The outcomes from before it began. It says nothing about later ones. */
  earlier: ReadonlySet<Outcome>
}

/** How long an outcome is on screen before the bets are loaded again. */
export const outcomeTime = 3000

const withdrawn: Answer = { kind: 'refused', status: 'REJECTED', code: 'SELECTION_SUSPENDED', wasLost: false }

const noOffers = { CalculateCashoutResponse: { cashoutResult: [] } }

const isEligible = ({ type }: OpenBet) => type === 'SINGLE' || type === 'MULTIPLE'

/** What each open bet is worth, and the requests that cash it out. Everything is kept by bet id. */
class CashoutStore {
  readonly calculation = new Resource((bets: readonly OpenBet[]) => this.calculate(bets), {
    keepPrevious: true,
    onValue: (calculation) => this.takeCalculation(calculation),
  })

  readonly cashoutBets = observable.map<number, CashOutImpl>({}, { deep: false })
  readonly cashedOutResult = observable.map<number, CashedOutResult>({}, { deep: false })
  readonly cashedOutRejection = observable.map<number, CashedOutRejection>({}, { deep: false })
  /** From the press until the outcome is known, including the location check and the lookup of a lost answer. */
  readonly pendingCashout = observable.set<number>()
  /** Sent without an answer so far. A new login must not sell another part of these bets meanwhile. */
  private readonly unanswered = observable.set<number>()
  private lastOutcomeAt = 0
  /** The bets whose outcome a view is ready to show, once for each view. */
  private shownBets: number[] = []

  constructor() {
    makeAutoObservable<this, 'unanswered' | 'lastOutcomeAt' | 'shownBets'>(
      this,
      { calculation: false, unanswered: false, lastOutcomeAt: false, shownBets: false },
      { autoBind: true },
    )
  }

  isPendingCashout(betId: number): boolean {
    return this.pendingCashout.has(betId) || this.unanswered.has(betId)
  }

  isFullyCashedOut(betId: number): boolean {
    return this.cashedOutResult.get(betId)?.type === CashoutType.FULL
  }

  /** A request is running, or its outcome has only just appeared: loading the bets now could take it off the screen. */
  isBusy(): boolean {
    return this.pendingCashout.size > 0 || Date.now() - this.lastOutcomeAt < outcomeTime
  }

  /** Never rejects. */
  async calculateCashOutBets(bets: readonly OpenBet[]): Promise<void> {
    if (await this.calculation.load(bets.filter(isEligible))) this.subscribeToCashout()
  }

  /** From each load of the open bets, also from one without a new calculation. */
  takeBets(bets: readonly OpenBet[]): void {
    for (const bet of bets) {
      const known = this.cashoutBets.get(bet.id)
      if (known) known.bet = bet
    }
  }

  /** From the account stream. */
  takeOffers(offers: readonly CashoutOffer[]): void {
    for (const offer of offers) this.cashoutBets.get(Number(offer.betId))?.onUpdate(offer)
  }

  // Requests. None rejects: each records its outcome, and does nothing while another runs for the same bet.

  async cashoutBet(cashOut: CashOutImpl, amount: number): Promise<void> {
    // Read now: the value may move during the location check, and a full cash-out must not turn into a partial one.
    const { bet, value } = cashOut
    if (cashOut.cashedOut) return
    if (!this.cashoutBets.has(cashOut.id)) return this.tellClosed(cashOut.id)
    const isFull = amount >= value
    const type = isFull ? CashoutType.FULL : CashoutType.PARTIAL
    // The offer was withdrawn while the customer read the confirmation.
    if (!(amount > 0 && value > 0)) return this.run(cashOut, type, { send: async () => withdrawn })
    await this.run(cashOut, type, {
      reason: isFull ? 'FULL_CASHOUT' : 'PARTIAL_CASHOUT',
      send: (proof) => sendCashout(bet, Math.min(amount, value), value, proof),
    })
  }

  async autoCashoutBet(cashOut: CashOutImpl, thresholds: Thresholds): Promise<void> {
    if (!cashOut.value) return this.run(cashOut, CashoutType.AUTO, { send: async () => withdrawn })
    await this.run(cashOut, CashoutType.AUTO, {
      reason: 'AUTO_CASHOUT',
      send: (proof) => sendAutoCashout(cashOut.bet, thresholds, proof),
    })
  }

  async resetAutoCashoutBet(cashOut: CashOutImpl): Promise<void> {
    await this.run(cashOut, CashoutType.AUTO, { send: () => sendAutoCashout(cashOut.bet) })
  }

  /** The bet has left the list while the customer read the confirmation. */
  tellClosed(id: number): void {
    const isOpen = this.calculation.value?.bets.some((bet) => bet.id === id)
    const message = Globals.translate(`betslip.cashout_error.${isOpen ? 'selection_suspended' : 'bet_closed'}`)
    showAlert(Globals.translate('betslip.cashout_of_bet', '', { id }), message)
  }

  // Outcomes

  /** For a view that shows this bet's outcome. Returns a disposer. An outcome that no view shows comes as an alert. */
  showOutcomeOf(betId: number): () => void {
    this.shownBets.push(betId)
    return () => void this.shownBets.splice(this.shownBets.indexOf(betId), 1)
  }

  dismissRejection(betId: number): void {
    this.cashedOutRejection.delete(betId)
  }

  /** At logout. */
  reset(): void {
    // Its arguments are the customer's bets, which a `Resource` would keep for a reload.
    this.calculation.clear()
    for (const kept of [this.cashoutBets, this.cashedOutResult, this.cashedOutRejection, this.pendingCashout])
      kept.clear()
  }

  private async calculate(bets: readonly OpenBet[]): Promise<Calculation> {
    const earlier = new Set<Outcome>([...this.cashedOutResult.values(), ...this.cashedOutRejection.values()])
    const asked = myBetsApi.calculateCashout(bets.map(({ id }) => id))
    // Without bets there are no offers, whatever the server says: some refuse the empty list.
    const { CalculateCashoutResponse: reply } = await (bets.length ? asked : asked.catch(() => noOffers))
    return { bets, offers: reply.cashoutResult, earlier }
  }

  private takeCalculation({ bets, offers, earlier }: Calculation): void {
    for (const outcomes of [this.cashedOutResult, this.cashedOutRejection])
      for (const [id, outcome] of outcomes) if (earlier.has(outcome)) outcomes.delete(id)

    const offerOf = new Map(offers.map((offer) => [Number(offer.betId), offer]))
    const states = new Map<number, CashOutImpl>()
    for (const bet of bets) {
      const offer = offerOf.get(bet.id)
      if (!offer) continue
      const state = this.cashoutBets.get(bet.id) ?? new CashOutImpl(bet)
      const result = this.cashedOutResult.get(bet.id)
      state.cashedOut = result !== undefined && result.type !== CashoutType.AUTO
      state.wasOffered = result !== undefined || this.isPendingCashout(bet.id)
      state.onUpdate(offer)
      states.set(bet.id, state)
    }
    this.cashoutBets.replace(states)
  }

  /** Nothing listens: the account stream sends the values of all open bets unasked. */
  private subscribeToCashout(): void {
    const ids = [...this.cashoutBets.values()].filter(({ enabled }) => enabled).map(({ id }) => id)
    WebSocketEventEmitter.getInstance().emit(SocketSubscriptions.CASHOUT_REQUEST, ids.join(','))
  }

  private async run(
    cashOut: CashOutImpl,
    type: CashoutType,
    { reason, send }: { reason?: ProofReason; send: (proof: string) => Promise<LateAnswer> },
  ): Promise<void> {
    const { id, value } = cashOut
    if (this.isPendingCashout(id) || !session.isLoggedIn) return
    const { accountId } = session
    const isCurrent = session.mark()
    this.pendingCashout.add(id)
    this.cashedOutResult.delete(id)
    this.cashedOutRejection.delete(id)

    const location = reason ? await proveLocation(reason) : { proof: '' }
    if (!isCurrent()) return
    runInAction(() => this.unanswered.add(id))
    const answer = 'proof' in location ? await send(location.proof) : undefined
    runInAction(() => this.unanswered.delete(id))
    const tellLater = () => void (answer && this.tellAtReturn(accountId, id, type, answer))
    if (!isCurrent() || answer?.kind === 'ignored') return tellLater()

    runInAction(() => {
      this.pendingCashout.delete(id)
      this.lastOutcomeAt = Date.now()
      if (answer) this.setCashoutResult(cashOut, type, value, answer)
      else this.cashedOutRejection.set(id, { type, status: 'ERROR', rejectionCode: 'LOCATION_DATA_NOT_AVAILABLE' })
    })
    if ('failure' in location) showAlert(location.failure, '')
    if (!global.backgrounded) return
    // Nobody sees it yet, and by their return the session may be over.
    await when(() => !global.backgrounded)
    await session.renew()
    if (!isCurrent()) tellLater()
  }

  /** The session has ended before the outcome was on screen: the customer's next one begins with it. */
  private async tellAtReturn(accountId: string, id: number, type: CashoutType, late: LateAnswer): Promise<void> {
    await when(() => session.accountId === accountId)
    const isCurrent = session.mark()
    const answer = late.kind === 'ignored' ? await late.lookUp() : late
    if (!isCurrent()) return this.tellAtReturn(accountId, id, type, late)
    tell(id, outcomeOf(type, answer))
  }

  private setCashoutResult(cashOut: CashOutImpl, type: CashoutType, askedValue: number, answer: Answer): void {
    const { id } = cashOut
    const outcome = outcomeOf(type, answer, askedValue)
    if ('cashedOutAmount' in outcome) {
      this.cashedOutResult.set(id, outcome)
      if (type !== CashoutType.AUTO) {
        cashOut.cashedOut = true
        void accountStore.fetchAccountBalance()
      }
    } else {
      this.cashedOutRejection.set(id, outcome)
      cashOut.value = outcome.newOffer ?? cashOut.value
    }
    const isSeen = this.shownBets.includes(id) && !global.backgrounded
    if (answer.wasLost || !isSeen) tell(id, outcome)
  }
}

const tell = (id: number, outcome: Outcome) =>
  showAlert(Globals.translate('betslip.cashout_of_bet', '', { id }), outcomeMessage(outcome))

/** The proof is empty where none is needed. */
async function proveLocation(reason: ProofReason): Promise<{ proof: string } | { failure: string }> {
  if (!Globals.Features('geocomply.enabled')) return { proof: '' }
  if (geoComplyStore.inApprovedState) return { proof: geoComplyStore.lastBlackbox }
  const check = await geoComplyStore.getBlackBox(reason)
  if (check?.status !== 'fail') return { proof: check?.data ?? '' }
  return { failure: (typeof check.data === 'string' && check.data) || Globals.translate('betslip.cashout_support') }
}

export const cashoutStore = new CashoutStore()
