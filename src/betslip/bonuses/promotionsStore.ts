import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { core } from '@/core'
import { RefusedError } from '@/core/errors'
import { session } from '@/core/session'
import { CriticalRequest, NOT_CARRIED_OUT, NOT_SENT, type Outcome } from '@/net/CriticalRequest'
import type { Entitlements } from '@/net/replies/bonuses'
import { bonusesClassicApi } from '@/net/requests/bonuses'
import { registrationProgress } from '@/session/account/registrationProgress'
import { showAlert } from '@/ui/overlays/showAlert'
import { AccountPromotions, type DepositMethod, type Entitlement } from './Entitlement'

/** A claim's outcome: "freebet.bonus_success", or a key under "freebet.bonus_error.". */
export type ClaimOutcome = 'success' | 'deposit' | 'used' | 'active' | 'error' | 'api_error'

/** Why a code does nothing for a deposit. "claim": it needs none. "unknown": the bonuses could not be read. */
export type DepositCodeProblem = 'active' | 'used' | 'error' | 'method' | 'claim' | 'unknown'

interface BonusesReply {
  TotalResult?: Entitlements
}

/** None without a code: some bonuses have none either. */
const withCode =
  (code: string) =>
  ({ bonus }: Entitlement) =>
    code !== '' && bonus.bonusCode === code

const noPromotions = new AccountPromotions({})

/** Which bonuses the account has, and what each can do. No page keeps its own idea of it. */
export class PromotionsStore {
  readonly promotions = new Resource(() => fetchPromotions(), { repeatAlways: true, onValue: shareWithBetslip })
  private readonly terms = new Resource(async (code: string) => {
    const { Bonus } = await bonusesClassicApi.getBonusDetails(code)
    return { code, ...Bonus }
  })
  readonly claiming = this.bonusRequest({
    prepare: async (code) => {
      const isCurrent = session.mark()
      // The code may have been granted since, or the list may have failed to load.
      if (this.checkForClaimErrors(code)) await this.getPromotions()
      // By now the list can be the next customer's.
      if (!isCurrent() || this.checkForClaimErrors(code)) throw new RefusedError({ Error: { code: NOT_SENT } })
    },
    send: (code) => bonusesClassicApi.saveAccountEntitlement(code),
    isDone: (before, now) => now.some((id) => !before.includes(id)),
  })
  readonly cancelling = this.bonusRequest({
    send: (code) => bonusesClassicApi.voidAccountEntitlement(code),
    isDone: (before, now) =>
      before.length ? before.some((id) => !now.includes(id) && !this.isCompleted(id)) : !now.length,
  })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get accountPromotions(): AccountPromotions | undefined {
    return this.promotions.value
  }

  private get lists(): AccountPromotions {
    return this.accountPromotions ?? noPromotions
  }

  /** Reloads all bonuses. On failure the old ones stay. */
  async getPromotions(): Promise<void> {
    if (session.isLoggedIn) await this.promotions.load()
  }

  /** Loads what the list may leave out of a bonus. */
  async getTerms(code: string): Promise<void> {
    if (code) await this.terms.loadOnce(code)
  }

  /** For a login with this session's token. */
  async loadForSlip(token: string): Promise<() => void> {
    const promotions = await fetchPromotions(token)
    return () => shareWithBetslip(promotions)
  }

  private get completed(): readonly Entitlement[] {
    return this.lists.historicEntitlements.filter(({ data }) => data.accountBonusState === 'COMPLETED')
  }

  private isCompleted(accountBonusId: number): boolean {
    return this.completed.some(({ data }) => data.accountBonusId === accountBonusId)
  }

  /** Why a cancellation may have been refused. One that still waits for its deposit is active, and not completed. */
  hasCompleted(code: string): boolean {
    return !this.lists.activeEntitlements.some(withCode(code)) && this.completed.some(withCode(code))
  }

  /** Why a code that is not open can't be taken up. */
  private whyClosed(code: string): 'used' | 'active' | 'error' | 'unknown' {
    if (!this.accountPromotions || this.promotions.hasFailed) return 'unknown'
    if (this.lists.historicEntitlements.some(withCode(code))) return 'used'
    return this.lists.activeEntitlements.some(withCode(code)) ? 'active' : 'error'
  }

  // Deposits

  /** While the one for sports runs, no other bonus comes with a deposit. */
  private get hasDepositBonus(): boolean {
    return this.lists.running.some(({ type }) => type === 'Deposit')
  }

  /**
   * The code of the bonus that comes with the next deposit by itself: the one that the customer has chosen in the
   * registration, or else one that they have claimed since. Nothing else that has to be wagered comes unasked.
   */
  get chosenCode(): string {
    const { registrationOfferCode, firstDeposit } = registrationProgress
    // A deposit doesn't wait for the list: the server knows what it has promised.
    if (!this.accountPromotions) return firstDeposit ? registrationOfferCode : ''
    if (this.hasDepositBonus) return ''
    const { awaitingDeposit, open } = this.lists
    const chosen =
      awaitingDeposit.find(({ bonus }) => bonus.registrationBonus) ??
      open.filter(withCode(registrationOfferCode)).find(({ isForDeposit }) => isForDeposit) ??
      awaitingDeposit.find(({ isClaimable }) => isClaimable)
    return chosen?.bonus.bonusCode ?? ''
  }

  /**
   * The bonus that a code gives with a deposit by this method, or why it gives none. Load the promotions again before
   * telling the customer no.
   */
  forDeposit(code: string, method: DepositMethod): Entitlement | DepositCodeProblem {
    if (this.hasDepositBonus) return 'active'
    const open = this.lists.open.filter(withCode(code))
    const found = open.find(({ isForDeposit }) => isForDeposit)
    const terms = this.terms.value
    const bonus = terms?.code === code ? found?.completedBy(terms) : found
    if (bonus) return bonus.allowsMethod(method) ? bonus : 'method'
    return open.length ? 'claim' : this.whyClosed(code)
  }

  // Claiming and cancelling

  /** Undefined when another claim is still running, or its session has ended. */
  async onClaimBonus(code: string): Promise<ClaimOutcome | undefined> {
    const { kind } = await this.change(this.claiming, code)
    if (kind === 'ignored') return undefined
    // The bonuses have been read again, and may show that another tab has used the code.
    return kind === 'confirmed' ? 'success' : this.checkForClaimErrors(code) || 'api_error'
  }

  /** Why the code can't be claimed; empty when it can. */
  checkForClaimErrors(code: string): ClaimOutcome | '' {
    const { availableEntitlements, open } = this.lists
    if (availableEntitlements.filter(withCode(code)).some(({ isClaimable }) => isClaimable)) return ''
    if (open.filter(withCode(code)).some(({ needsDeposit }) => needsDeposit)) return 'deposit'
    const reason = this.whyClosed(code)
    return reason === 'unknown' ? 'api_error' : reason
  }

  async onCancelBonus(code: string): Promise<void> {
    if (!code) return
    const outcome = await this.cancel(code)
    if (outcome.kind === 'ignored') return
    if (outcome.kind === 'refused' && this.hasCompleted(code))
      return showAlert('', Globals.translate('mybonuses.completed_before_cancel'), [{ text: 'OK' }])
    // Without a refusal by the server, its reason would be made up.
    const hasNoReason = outcome.kind === 'refused' && outcome.refusal.code === NOT_CARRIED_OUT
    const kind = hasNoReason ? 'unknown' : outcome.kind
    const text = {
      confirmed: 'header.wallet_menu.popup.deleted',
      refused: 'header.wallet_menu.popup.delete_failed',
      unknown: 'mybonuses.cancel_unconfirmed',
    } as const
    showAlert(kind === 'confirmed' ? 'Success' : 'Error', Globals.translate(text[kind]), [{ text: 'OK' }])
  }

  /** After a refusal, `hasCompleted` tells whether it came too late. */
  cancel(code: string): Promise<Outcome<BonusesReply>> {
    return this.change(this.cancelling, code)
  }

  private async change(request: typeof this.claiming, code: string): Promise<Outcome<BonusesReply>> {
    const outcome = await request.run(code)
    if (outcome.kind === 'confirmed' && outcome.reply?.TotalResult)
      this.promotions.set(new AccountPromotions(outcome.reply.TotalResult))
    return outcome
  }

  /** `isDone` compares the ids of the active bonuses with the code: another bonus may have the same one. */
  private bonusRequest(request: {
    prepare?: (code: string) => Promise<void>
    send: (code: string) => Promise<BonusesReply>
    isDone: (before: readonly number[], now: readonly number[]) => boolean
  }) {
    const activeIds = (code: string) =>
      this.lists.activeEntitlements.filter(withCode(code)).map(({ data }) => data.accountBonusId)
    let before: readonly number[] = []
    return new CriticalRequest({
      async send(code: string) {
        await request.prepare?.(code)
        before = activeIds(code)
        return request.send(code)
      },
      verdict: ({ TotalResult }) => (TotalResult ? 'confirmed' : 'unknown'),
      holds: async (code) => (await this.promotions.load()) && request.isDone(before, activeIds(code)),
    })
  }
}

/** `token` is that of a login which is about to succeed. */
async function fetchPromotions(token?: string): Promise<AccountPromotions> {
  const { TotalResult: reply } = await session.request(() =>
    bonusesClassicApi.getBonusEntitlements('ALL', token ?? session.token),
  )
  if (!reply) throw new Error('The reply holds no bonuses')
  return new AccountPromotions(reply)
}

const shareWithBetslip = ({ running }: AccountPromotions): void => core.bonuses.update(running.map(({ data }) => data))

export const promotionsStore = new PromotionsStore()
