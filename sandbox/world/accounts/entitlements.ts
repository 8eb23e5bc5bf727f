import type { BonusRule } from '@/core/wire/wireBonuses'
import type { Account, FundType } from './Account'
import { entitlementsOf, type Entitlement } from './bonuses'
import { move } from './money'

const day = 24 * 60 * 60_000

/** The rules for applying a bonus to a bet; undefined for bonuses that don't apply to bets. */
export const betRulesOf = ({ bonus }: Entitlement): BonusRule | undefined =>
  bonus.freebet ?? bonus.oddsBoost ?? bonus.losingMultipleInsurance

/** What a free bet is worth, in cents; 0 for every other bonus. */
export function freeBetOf({ bonus, freebetStakeOverride }: Entitlement): number {
  const stake = freebetStakeOverride ?? bonus.freebet?.bonusStakes.find(({ currency }) => currency === 'USD')?.amount
  return bonus.freebet ? Math.round((stake ?? 0) * 100) : 0
}

/** The free-bet wallet holds the total value of the active free bets. */
function moveFreeBet(
  account: Account,
  entitlement: Entitlement,
  type: string,
  sign: 1 | -1,
  at: number,
  link?: number,
) {
  const cents = sign * freeBetOf(entitlement)
  const { bonusCode, name } = entitlement.bonus
  if (cents)
    move(account, {
      at,
      type,
      fundType: 'FREEBET',
      cents,
      link: link ?? entitlement.accountBonusId,
      ...(link !== undefined && { betId: link }),
      description: name,
      info: { bonusCode },
    })
}

/** Call before bonuses are shown or used. */
function expire(account: Account, now: number) {
  for (const entitlement of account.entitlements) {
    const { entitlementType, expiryOverride, bonus } = entitlement
    if (entitlementType === 'HISTORIC' || (expiryOverride ?? bonus.expires) > now) continue
    forfeit(account, entitlement, 'BONUS_EXPIRY', now)
  }
}

export function entitlementsReply(account: Account, now: number) {
  expire(account, now)
  const of = (type: string) => account.entitlements.filter(({ entitlementType }) => entitlementType === type)
  return {
    TotalResult: {
      availableEntitlements: of('AVAILABLE'),
      activeEntitlements: of('ACTIVE'),
      historicEntitlements: of('HISTORIC'),
    },
  }
}

export function activeEntitlement(account: Account, accountBonusId: number, now: number): Entitlement | undefined {
  expire(account, now)
  return account.entitlements.find(
    (entitlement) => entitlement.accountBonusId === accountBonusId && entitlement.accountBonusState === 'ACTIVE',
  )
}

/** A bonus applies to one bet only. */
export function spend(account: Account, entitlement: Entitlement, betId: number, now: number) {
  moveFreeBet(account, entitlement, 'FREEBET_STAKE', -1, now, betId)
  Object.assign(entitlement, { entitlementType: 'HISTORIC', accountBonusState: 'COMPLETED' })
}

/** A void bet returns its bonus. */
export function restoreEntitlement(account: Account, entitlement: Entitlement, betId: number, now: number) {
  Object.assign(entitlement, { entitlementType: 'ACTIVE', accountBonusState: 'ACTIVE' })
  moveFreeBet(account, entitlement, 'REFUND', 1, now, betId)
}

function activate(account: Account, entitlement: Entitlement, now: number) {
  const { daysToFulfill } = entitlement.bonus
  Object.assign(entitlement, {
    entitlementType: 'ACTIVE',
    accountBonusState: 'ACTIVE',
    optInTime: now,
    expiryOverride: now + daysToFulfill * day,
  })
  moveFreeBet(account, entitlement, 'FREEBET_AWARDED', 1, now)
}

/** Adds an active bonus to the account. `cents` is a free bet's value. */
export function grantBonus(account: Account, code: string, cents: number, now: number): Entitlement {
  const amount = cents / 100
  const entitlement = entitlementsOf(account.id, [{ code, state: 'ACTIVE', type: 'ACTIVE', amount }], now)[0]!
  const ids = account.entitlements.map(({ accountBonusId }) => accountBonusId)
  entitlement.accountBonusId = Math.max(entitlement.accountBonusId, ...ids.map((id) => id + 1))
  account.entitlements.push(entitlement)
  activate(account, entitlement, now)
  return entitlement
}

/** The customer takes up an offer. It waits for the deposit or the bets that it asks for. */
export function takeUp(account: Account, code: string, now: number): boolean {
  expire(account, now)
  const entitlement = account.entitlements.find(
    ({ entitlementType, bonus }) => entitlementType === 'AVAILABLE' && bonus.bonusCode === code,
  )
  if (!entitlement) return false
  const { depositBonus, genericBonusEntitlement, freebetEntitlement } = entitlement.bonus
  if (depositBonus || genericBonusEntitlement || freebetEntitlement)
    Object.assign(entitlement, { entitlementType: 'ACTIVE', optInTime: now })
  else activate(account, entitlement, now)
  return true
}

/** The offer that a deposit with this code takes up. Only one deposit bonus of each product runs at a time. */
export function depositOffer(account: Account, code: string, now: number): Entitlement | undefined {
  expire(account, now)
  return account.entitlements.find(
    ({ accountBonusState, bonus }) =>
      accountBonusState === 'OPT_IN' &&
      bonus.bonusCode === code &&
      (bonus.depositBonus ? !runningDepositBonus(account, bonus.applicationType) : bonus.freebet),
  )
}

export const needsDeposit = (account: Account, code: string) =>
  account.entitlements.some(
    ({ bonus }) => bonus.bonusCode === code && (bonus.depositBonus ?? bonus.genericBonusEntitlement),
  )

export function grantDepositBonus(account: Account, code: string, deposited: number, link: number, now: number) {
  const entitlement = depositOffer(account, code, now)
  if (!entitlement) return
  if (entitlement.bonus.freebetEntitlement) return void takeUp(account, code, now)
  activate(account, entitlement, now)
  const { depositBonus: terms, applicationType, name } = entitlement.bonus
  if (!terms) return
  const counted = Math.min(deposited, (terms.maxDeposits[0]?.amount ?? Infinity) * 100)
  const cents = Math.round(counted * terms.bonusFactor)
  const goal = ((cents + (terms.wageringFactor.depositAndBonus ? counted : 0)) * terms.wageringFactor.factor) / 100
  Object.assign(entitlement, { initialAmount: cents / 100, initialQualifyingStake: goal, qualifyingStake: goal })
  const fundType = applicationType === 'CASINO' ? 'GAMES_BONUS_DEPOSIT' : 'BONUS_DEPOSIT'
  move(account, { at: now, type: 'DEPOSIT_BONUS', fundType, cents, link, description: name, info: { bonusCode: code } })
}

/** Counts a bet's stake towards the free bets that are earned by betting. */
export function earnFreeBets(account: Account, cents: number, now: number) {
  for (const entitlement of account.entitlements) {
    const { entitlementType, accountBonusState, bonus } = entitlement
    if (entitlementType !== 'ACTIVE' || accountBonusState !== 'OPT_IN' || !bonus.freebetEntitlement) continue
    countStake(entitlement, cents)
    if (!entitlement.qualifyingStake) activate(account, entitlement, now)
  }
}

function countStake(entitlement: Entitlement, cents: number) {
  entitlement.qualifyingStake = Math.max(0, Math.round(entitlement.qualifyingStake * 100 - cents) / 100)
  const { initialQualifyingStake: goal, qualifyingStake: left } = entitlement
  entitlement.qualifyingStakeMetPercentage = goal ? Math.floor(100 * (1 - left / goal)) : 100
}

/** The offers for a first deposit end with it, but for those `taken` by one that is on its way. */
export function endFirstDepositOffers(account: Account, taken: readonly string[], now: number) {
  for (const entitlement of account.entitlements) {
    const { accountBonusState, bonus } = entitlement
    if (accountBonusState === 'OPT_IN' && bonus.registrationBonus && !taken.includes(bonus.bonusCode))
      forfeit(account, entitlement, 'BONUS_EXPIRY', now)
  }
}

/** The account's free spins for a game. */
export function freeSpinsFor(account: Account, game: string, now: number) {
  expire(account, now)
  const found = account.entitlements.find(
    ({ accountBonusState, bonus }) => accountBonusState === 'ACTIVE' && bonus.freeSpin?.gameNames.includes(game),
  )
  const { numSpins = 0, freeSpinStakes = [] } = found?.bonus.freeSpin ?? {}
  return (
    found && { stake: (freeSpinStakes[0]?.amount ?? 0) * 100, left: found.spinsLeft ?? numSpins, entitlement: found }
  )
}

export function spendFreeSpin({ entitlement, left }: NonNullable<ReturnType<typeof freeSpinsFor>>) {
  entitlement.spinsLeft = left - 1
  if (left === 1) Object.assign(entitlement, { entitlementType: 'HISTORIC', accountBonusState: 'COMPLETED' })
}

type Product = 'SPORTSBOOK' | 'CASINO'

const bonusWallets: Record<Product, readonly FundType[]> = {
  SPORTSBOOK: ['BONUS_DEPOSIT', 'BONUS_WINNINGS'],
  CASINO: ['GAMES_BONUS_DEPOSIT', 'GAMES_BONUS_WINNINGS'],
}

const runningDepositBonus = (account: Account, product: string) =>
  account.entitlements.find(
    ({ accountBonusState, bonus }) =>
      accountBonusState === 'ACTIVE' && bonus.depositBonus && bonus.applicationType === product,
  )

/** Counts a stake towards what has to be staked before the deposit bonus is paid out. */
export function wager(account: Account, product: Product, cents: number) {
  const running = runningDepositBonus(account, product)
  if (running) countStake(running, cents)
}

/** Pays out a deposit bonus that has been wagered, with its winnings. */
export function release(account: Account, product: Product, now: number) {
  const running = runningDepositBonus(account, product)
  if (!running || running.qualifyingStake > 0) return
  const { bonusCode, name } = running.bonus
  const entry = { at: now, link: running.accountBonusId, description: name, info: { bonusCode } }
  for (const fundType of bonusWallets[product]) {
    const cents = account.wallets[fundType] ?? 0
    if (!cents) continue
    move(account, { ...entry, type: 'BONUS_EXECUTED', fundType, cents: -cents })
    move(account, { ...entry, type: 'RELEASE_BONUS', cents, withdrawable: cents })
  }
  Object.assign(running, { entitlementType: 'HISTORIC', accountBonusState: 'COMPLETED' })
}

/** Ends a bonus before its time. A deposit bonus that is being wagered loses its money too. */
function forfeit(account: Account, entitlement: Entitlement, type: 'BONUS_CANCELLED' | 'BONUS_EXPIRY', now: number) {
  const { bonus, accountBonusId, accountBonusState } = entitlement
  if (accountBonusState === 'ACTIVE') moveFreeBet(account, entitlement, type, -1, now)
  if (accountBonusState === 'ACTIVE' && bonus.depositBonus)
    for (const fundType of bonusWallets[bonus.applicationType === 'CASINO' ? 'CASINO' : 'SPORTSBOOK']) {
      const cents = -(account.wallets[fundType] ?? 0)
      const info = { bonusCode: bonus.bonusCode }
      if (cents) move(account, { at: now, type, fundType, cents, link: accountBonusId, description: bonus.name, info })
    }
  Object.assign(entitlement, { entitlementType: 'HISTORIC', accountBonusState: 'EXPIRED' })
}

export const cancel = (account: Account, entitlement: Entitlement, now: number) =>
  forfeit(account, entitlement, 'BONUS_CANCELLED', now)
