/*
 * Turns the server's account rows into the records that the history shows. Rows without a partner
 * are dropped first and noise second, so a row dropped as noise can still have served as another's
 * partner. Each row left is then combined with its parsed extra info, the tax on its winnings, a
 * bet id, a group and a matching pending deposit. The rows passed in stay unchanged; the parsed
 * info is kept between calls, keyed by row object.
 */
import { membersOf, is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import type { TransactionRow } from '@/net/replies/account'
import { groupOf, type TransactionGroup } from './transactionGroups'

export interface TransactionRecord extends Omit<TransactionRow, 'additionalInfo' | 'description'> {
  /**
   * Empty for a type without a group and for a pending deposit that groupOf does not count as
   * slow; such a record stays in the result.
   */
  typeGroup: TransactionGroup | ''
  description: string
  additionalInfo: ReturnType<typeof readInfo>
  isCancellable: boolean
  /** Already deducted from `amount`. */
  taxOnWinnings?: number | undefined
  paymentMethod?: string | undefined
}

export interface PendingDepositRecord {
  linkedTransRef?: string | number
  paymentMethod?: string
}

const textOf = (value: unknown) => (is.text(value) ? value : '')

/** What a row's `additionalInfo` says. Members that it lacks are empty. */
function readInfo(value: unknown) {
  const info = membersOf(is.text(value) ? parseJson(value) : value)
  const selection = membersOf(Array.isArray(info.selections) && info.selections[0])
  const withdrawal = membersOf(info.WithdrawAdditionalInfo)
  return {
    isCasino: info.applicationType === 'CASINO',
    /** Of the bet's first selection. */
    event: textOf(selection.event),
    sport: textOf(selection.sport),
    bonusCode: textOf(info.bonusCode),
    paymentBrand: textOf(info.paymentBrand),
    withdrawalGateway: textOf(withdrawal.gateway),
    withdrawalBrand: textOf(withdrawal.paymentBrand),
  }
}

function readDescription(text: string): string {
  // Only text that starts with a brace is tried as JSON: {"message":"Paid"} gives "Paid". Text
  // that does not parse to a record is kept as it came.
  const parsed = text.startsWith('{') ? parseJson(text) : undefined
  return is.record(parsed) ? textOf(parsed.message) : text
}

/** With a bet id of 0, the real one may be packed into the transaction id: "-12-345", or after a 3-digit prefix. */
function readBetId({ betId, transactionId = '' }: TransactionRow): number | undefined {
  if (betId !== 0) return betId ?? undefined
  const id = String(transactionId)
  // "-12-345" loses its first hyphen and gives 345. Without a hyphen, an id of more than 15
  // characters loses its first three, and a shorter one gives 0.
  const packed = id.includes('-') ? id.replace(/^-/, '').split('-')[1] : id.length > 15 ? id.slice(3) : '0'
  const number = Number.parseInt(packed ?? '', 10)
  return Number.isNaN(number) ? undefined : number
}

/** Names the deposit, withdrawal or bet that a row belongs to. */
export const linkOf = (row: Pick<TransactionRow, 'linkRef' | 'linkedTransactionId'>): string =>
  String(row.linkedTransactionId || (row.linkRef ?? ''))

const typesWithoutPartner = new Set(['DEPOSIT', 'DEPOSIT_FAILED', 'DEPOSIT_PENDING'])

/** Deposits apart, a real movement always has a partner row; the rest is the server's own bookkeeping. */
function withPartner(rows: readonly TransactionRow[]): TransactionRow[] {
  const byLink = new Map<string, TransactionRow[]>()
  for (const row of rows) {
    const link = String(row.linkRef ?? '')
    // push returns the new length, which is at least 1, so the right side runs only for a link's
    // first row.
    if (!byLink.get(link)?.push(row)) byLink.set(link, [row])
  }
  // A second copy of a row, with the same id, does not count as its partner.
  const isSame = (one: TransactionRow, other: TransactionRow) =>
    one === other || (one.id !== undefined && one.id === other.id)
  return rows.filter(
    (row) => typesWithoutPartner.has(row.type) || byLink.get(linkOf(row))?.some((other) => !isSame(row, other)),
  )
}

function isNoise({ type, amount, balance, fundsType, ...row }: TransactionRow): boolean {
  const description = textOf(row.description)
  return (
    (balance === 0 && amount === 0) ||
    /nyx balance update/i.test(description) ||
    (/bonus_cancelled|bonus_expiry/i.test(type) && fundsType !== 'BONUS' && fundsType !== 'CASH') ||
    (/bonus_executed/i.test(type) && amount < 0) ||
    (/deposit_bonus/i.test(type) && description === 'Qualified Deposit Bonus') ||
    (/nyx/i.test(description) && balance === 0)
  )
}

const addMoney = (one: number, other: number) => Math.round((one + other) * 100) / 100

/** Folds the tax into its settlement. */
function afterTax(row: TransactionRow, isCasino: boolean, taxRows: readonly TransactionRow[]) {
  const keyOf = (each: TransactionRow) => (isCasino ? each.extPlayId : readBetId(each))
  // An empty or zero key ends the search here; otherwise two rows that both lack an id would match
  // each other.
  const key = row.type === 'SETTLEMENT' && row.fundsType === 'CASH' && keyOf(row)
  const tax = key ? taxRows.find((each) => keyOf(each) === key)?.amount : undefined
  if (tax === undefined) return {}
  // The tax is added with its sign: a settlement of 100 with a tax row of -12.5 becomes 87.5.
  const { balanceInfo } = row
  return {
    taxOnWinnings: tax,
    amount: addMoney(row.amount, tax),
    balanceInfo: balanceInfo && { ...balanceInfo, withdrawal: addMoney(balanceInfo.withdrawal, tax) },
  }
}

/** A refresh keeps most rows, and parsing their JSON is the dearest step. */
const infos = new WeakMap<TransactionRow, TransactionRecord['additionalInfo']>()

const cancellingGateways = ['PAYSAFE', 'PAYNEARME']

/** Turns the server's rows into those of the history, in the same order. */
export function processTransactions(
  rows: readonly TransactionRow[],
  pendingDeposits: readonly PendingDepositRecord[] = [],
): TransactionRecord[] {
  const relevant = withPartner(rows).filter((row) => !isNoise(row))
  const taxRows = relevant.filter(({ type }) => type === 'TAX_ON_WINNINGS')
  return relevant.map((row) => {
    // A cached row is not read again, so its additionalInfo must not be changed in place.
    const info = infos.get(row) ?? readInfo(row.additionalInfo)
    infos.set(row, info)
    const description = textOf(row.description)
    // Number lets the text "123" match 123, while an undefined reference gives NaN, which equals
    // nothing.
    const deposit = pendingDeposits.find(({ linkedTransRef }) => Number(linkedTransRef) === Number(row.linkRef))
    // The order of the spreads matters: afterTax has to overwrite the row's own amount and
    // balanceInfo.
    return {
      ...row,
      ...afterTax(row, info.isCasino, taxRows),
      betId: readBetId(row),
      typeGroup: groupOf(row.type, description, textOf(deposit?.paymentMethod), row.rgsId),
      description: readDescription(description),
      additionalInfo: info,
      paymentMethod: deposit?.paymentMethod,
      isCancellable:
        row.type === 'WITHDRAWAL_PENDING' && cancellingGateways.includes(info.withdrawalGateway) && !row.processed,
    }
  })
}
