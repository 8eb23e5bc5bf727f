import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { core } from '@/core'
import { session } from '@/core/session'
import { CriticalRequest, NOT_CARRIED_OUT, type Outcome } from '@/net/CriticalRequest'
import type { Entitlements } from '@/net/replies/bonuses'
import { amountOf } from '@/ui/format/amountText'
import { showAlert } from '@/ui/overlays/showAlert'
import { AccountPromotions, Entitlement } from './Entitlement'

// The slip's legs, bets and stakes live only in the client core, so this feature's stores hold no copies and need not
// notify each other. They import in one direction: promotionsStore, teaserStore < bets/* < betBuilderStore,
// betslipStore < placeBetStore < selectionController, betslipController.

/** A claim's outcome: "freebet.bonus_success", or a key under "freebet.bonus_error.". */
type ClaimOutcome = 'success' | 'deposit' | 'used' | 'active' | 'error' | 'api_error'

/** Why a code is not valid for a deposit. "redeem": the customer deposits without having redeemed it. */
type DepositCodeProblem = 'active' | 'used' | 'error' | 'redeem'

interface BonusesReply {
  TotalResult?: Entitlements
}

const claimable = ['freeSpin', 'Freebet', 'oddsBoost', 'Insurance']
const forDeposits = ['Deposit', 'bonusDeposit', 'Freebet']

const nothingChosen = { selectedDepositBonus: undefined, bonusCode: '', bonusRedeemed: false, firstRegBonus: false }

const withCode =
  (code: string) =>
  ({ bonus }: Entitlement) =>
    bonus.bonusCode === code

/** The account's bonuses, as the slip, the deposit and the bonus pages offer them. */
export class PromotionsStore {
  readonly promotions = new Resource(() => fetchPromotions(), { onValue: shareWithBetslip })
  readonly claiming = this.bonusRequest(
    async (code) => (await loadApi()).saveAccountEntitlement(code),
    (before, now) => now.some((id) => !before.includes(id)),
  )
  readonly cancelling = this.bonusRequest(
    async (code) => (await loadApi()).voidAccountEntitlement(code),
    (before, now) => !now.length || before.some((id) => !now.includes(id)),
  )
  claimMessage: ClaimOutcome | '' = ''

  // The code on the deposit page.
  bonusCode = ''
  /** The code applies to the deposit. */
  bonusRedeemed = false
  selectedDepositBonus: Entitlement | DepositCodeProblem | undefined = undefined
  /** The code is the registration bonus's. */
  firstRegBonus = false
  depositAmount = ''

  constructor() {
    makeAutoObservable(this, { selectedDepositBonus: observableRef }, { autoBind: true })
  }

  get accountPromotions(): AccountPromotions | undefined {
    return this.promotions.value
  }

  private get available(): readonly Entitlement[] {
    return this.accountPromotions?.availableEntitlements ?? []
  }

  private get active(): readonly Entitlement[] {
    return this.accountPromotions?.activeEntitlements ?? []
  }

  private get historic(): readonly Entitlement[] {
    return this.accountPromotions?.historicEntitlements ?? []
  }

  /** Reloads all bonuses. On failure the old ones stay. */
  async getPromotions(): Promise<void> {
    if (session.isLoggedIn) await this.promotions.load()
  }

  /** For a login with this session's token. */
  async loadForSlip(token: string): Promise<() => void> {
    const promotions = core.betslip.selections.size && (await fetchPromotions(token))
    return () => promotions && shareWithBetslip(promotions)
  }

  // Deposits

  private get chosen(): Entitlement | undefined {
    return this.selectedDepositBonus instanceof Entitlement ? this.selectedDepositBonus : undefined
  }

  get isValidBonusSelected(): boolean {
    return this.chosen !== undefined || this.firstRegBonus
  }

  get minDeposit(): number | undefined {
    return this.chosen?.minDeposit
  }

  get maxDeposit(): number | undefined {
    return this.chosen?.maxDeposit
  }

  /** What the bonus adds to the typed deposit. */
  get amount(): number {
    const { depositBonus } = this.chosen?.bonus ?? {}
    if (!this.chosen || !depositBonus) return 0
    const deposit = amountOf(this.depositAmount)
    const { minDeposit, maxDeposit } = this.chosen
    return deposit < minDeposit ? 0 : Math.min(deposit, maxDeposit) * (depositBonus.bonusFactor ?? 0)
  }

  /** Prefills the registration bonus's code, if the customer took one. */
  getFirstRegBonus(): Entitlement | undefined {
    const found = this.active.find(
      ({ bonus, data }) =>
        bonus.registrationBonus &&
        (bonus.depositBonus || bonus.genericBonusEntitlement?.entitlementType?.startsWith('DEPOSIT')) &&
        data.accountBonusState === 'OPT_IN',
    )
    if (found) Object.assign(this, { bonusCode: found.bonus.bonusCode, bonusRedeemed: true, firstRegBonus: true })
    return found
  }

  /** Validates the typed code for a deposit. */
  getPromotion(): void {
    const found = this.available.find(withCode(this.bonusCode))
    const isGood = found !== undefined && forDeposits.includes(found.type)
    const hasActive = this.active.some(({ type }) => type === 'Deposit')
    this.bonusRedeemed = isGood && !hasActive
    if (hasActive) this.selectedDepositBonus = 'active'
    else if (isGood) this.selectedDepositBonus = found
    else this.selectedDepositBonus = this.historic.some(withCode(this.bonusCode)) ? 'used' : 'error'
  }

  /** After a refused deposit: another device may have used the bonus. */
  async checkPromotion(): Promise<void> {
    await this.getPromotions()
    if (this.chosen) this.getPromotion()
  }

  onClear(): void {
    Object.assign(this, nothingChosen)
  }

  /** After a deposit. */
  clearDepositBonus(): void {
    Object.assign(this, nothingChosen, { depositAmount: '', claimMessage: '' })
  }

  // Claiming and cancelling

  async onClaimBonus(code: string): Promise<void> {
    this.claimMessage = ''
    const isCurrent = session.mark()
    const outcome = this.checkForClaimErrors(code) || (await this.claim(code))
    if (isCurrent()) runInAction(() => (this.claimMessage = outcome))
  }

  /** Why the code can't be claimed; undefined when it can. */
  checkForClaimErrors(code: string): ClaimOutcome | '' {
    const offered = this.available.filter(withCode(code))
    if (offered.some(({ type }) => claimable.includes(type))) return ''
    if (offered.some(({ type }) => type === 'Deposit')) return 'deposit'
    if (this.historic.some(withCode(code))) return 'used'
    return this.active.some(withCode(code)) ? 'active' : 'error'
  }

  async onCancelBonus(code: string): Promise<void> {
    if (!code) return
    const outcome = await this.cancel(code)
    if (outcome.kind === 'ignored') return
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

  cancel(code: string): Promise<Outcome<BonusesReply>> {
    return this.change(this.cancelling, code)
  }

  private async claim(code: string): Promise<ClaimOutcome | ''> {
    const { kind } = await this.change(this.claiming, code)
    if (kind === 'ignored') return ''
    if (kind === 'confirmed') return 'success'
    // The bonuses have been read again, and may show that another tab has used the code.
    return this.checkForClaimErrors(code) || 'api_error'
  }

  private async change(request: typeof this.claiming, code: string): Promise<Outcome<BonusesReply>> {
    const outcome = await request.run(code)
    if (outcome.kind === 'confirmed' && outcome.reply?.TotalResult)
      this.promotions.set(new AccountPromotions(outcome.reply.TotalResult))
    return outcome
  }

  /** `isDone` compares the ids of the active bonuses with the code: another bonus may have the same one. */
  private bonusRequest(
    send: (code: string) => Promise<BonusesReply>,
    isDone: (before: readonly number[], now: readonly number[]) => boolean,
  ) {
    const activeIds = (code: string) => this.active.filter(withCode(code)).map(({ data }) => data.accountBonusId)
    let before: readonly number[] = []
    return new CriticalRequest({
      send(code: string) {
        before = activeIds(code)
        return send(code)
      },
      verdict: ({ TotalResult }) => (TotalResult ? 'confirmed' : 'unknown'),
      holds: async (code) => (await this.promotions.load()) && isDone(before, activeIds(code)),
    })
  }
}

/** A visitor has no bonuses, so their checks stay out of the first load. */
async function loadApi() {
  return (await import('@/net/requests/bonuses')).bonusesClassicApi
}

/** `token` is that of a login which is about to succeed. */
async function fetchPromotions(token?: string): Promise<AccountPromotions> {
  const api = await loadApi()
  const { TotalResult: reply } = await session.request(() => api.getBonusEntitlements('ALL', token ?? session.token))
  if (!reply) throw new Error('The reply holds no bonuses')
  return new AccountPromotions(reply)
}

function shareWithBetslip({
  availableEntitlements,
  activeEntitlements,
  historicEntitlements,
}: AccountPromotions): void {
  core.bonuses.update(
    [...availableEntitlements, ...activeEntitlements, ...historicEntitlements].map(({ data }) => data),
  )
}

export const promotionsStore = new PromotionsStore()
