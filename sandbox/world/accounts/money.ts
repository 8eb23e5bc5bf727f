import type { TransactionRow } from '@/net/replies/account'
import { dollars, fundTypes, type Account, type FundType } from './Account'

/** One transaction, in whole cents. */
export interface Movement {
  id: number
  at: number
  type: string
  fundType: FundType
  /** What the wallet gains or loses. */
  cents: number
  /** The amount reserved afterwards: stakes of open bets and pending withdrawals. */
  reserve: number
  withdrawable: number
  /** Shared by all movements of one bet, deposit or withdrawal. */
  link: number
  /** The payment service's reference, where it differs from `link`. Clients cancel a withdrawal by it. */
  ref?: string
  betId?: number
  /** Set on the stakes and winnings of casino games. */
  game?: { rgsId: string; gameId: string; extPlayId: string }
  description: string
  info?: Record<string, unknown>
  resultType?: string
}

export type NewMovement = Pick<Movement, 'at' | 'type' | 'link' | 'description'> & Partial<Omit<Movement, 'id'>>

export const totalCents = (movements: readonly { cents: number }[]) =>
  movements.reduce((total, { cents }) => total + cents, 0)

/** Records a transaction without changing balances; for seeding an account's history. */
export function note(account: Account, movement: NewMovement): Movement {
  const id = account.id * 1_000_000 + account.movements.length
  const noted: Movement = { id, fundType: 'CASH', cents: 0, reserve: 0, withdrawable: 0, ...movement }
  account.movements.push(noted)
  return noted
}

/** Changes the balance and records the transaction in one step. */
export function move(account: Account, movement: NewMovement): void {
  const { fundType, cents, reserve, withdrawable } = note(account, movement)
  account.wallets[fundType] = (account.wallets[fundType] ?? 0) + cents
  account.reserve += reserve
  account.withdrawable += withdrawable
}

/**
 * The account's statement, newest first. Balances are computed backwards from the current ones, so that they fit any
 * seeded history. Clients hide a row unless another shares its link, so a row without a partner gets a hidden twin.
 */
export function statementOf(account: Account, isListed: (movement: Movement) => boolean = () => true) {
  const balances = Object.fromEntries(fundTypes.map((fundType) => [fundType, account.wallets[fundType] ?? 0]))
  let { reserve } = account
  const laterLinks = new Set<string>()
  const rows: (TransactionRow & { id: number; linkRef: string })[] = []
  for (const movement of account.movements.toSorted((one, other) => other.at - one.at || other.id - one.id)) {
    const { id, at, type, fundType, cents, link, betId = 0, description, info = {}, resultType } = movement
    const linkRef = movement.ref ?? String(link)
    if (isListed(movement))
      rows.push({
        id: id * 2,
        type,
        linkRef,
        transactionId: String(id),
        reference: String(id),
        betId,
        amount: dollars(cents),
        balance: dollars(balances[fundType] ?? 0),
        // Clients show it as the cash of the account.
        balanceInfo: { withdrawal: dollars(balances.CASH ?? 0), reserve: dollars(reserve) },
        description,
        additionalInfo: JSON.stringify(info),
        fundsType: fundType,
        fundType,
        processed: !type.endsWith('_PENDING') || laterLinks.has(linkRef),
        ...movement.game,
        ...(resultType && { resultType }),
        transactionTime: at,
        date: at,
      })
    laterLinks.add(linkRef)
    balances[fundType] = (balances[fundType] ?? 0) - cents
    reserve -= movement.reserve
  }
  const counts = new Map<string, number>()
  for (const { linkRef } of rows) counts.set(linkRef, (counts.get(linkRef) ?? 0) + 1)
  return rows.flatMap((row) =>
    counts.get(row.linkRef) === 1 ? [row, { ...row, id: row.id + 1, type: 'RESERVE', amount: 0 }] : [row],
  )
}
