import type { Account } from '@sandbox/world/accounts/Account'
import type { SavedMethod } from './model'

/** The cards and accounts that customers have paid with. */
export class SavedMethods {
  readonly #byAccount = new Map<Account, SavedMethod[]>()
  readonly #enrolled = new Set<string>()

  of(account: Account): readonly SavedMethod[] {
    return this.#byAccount.get(account) ?? []
  }

  usable(account: Account): SavedMethod[] {
    return this.of(account).filter(({ hidden, blocked }) => !hidden && !blocked)
  }

  find(account: Account, id: string): SavedMethod | undefined {
    return this.usable(account).find((saved) => String(saved.id) === id)
  }

  add(account: Account, fields: Pick<SavedMethod, 'type' | 'displayName'> & Partial<SavedMethod>): SavedMethod {
    const others = this.of(account)
    const saved: SavedMethod = {
      id: account.id * 1_000 + others.length + 1,
      // Wallets are kept with the card gateway too: clients ask only these two for their saved methods.
      gateway: fields.type === 'PAYNEARME' ? 'PAYNEARME' : 'PAYSAFE',
      defaultForDeposits: false,
      hidden: false,
      blocked: false,
      deposited: 0,
      withdrawn: 0,
      ...fields,
    }
    this.#byAccount.set(account, [...others, saved])
    return saved
  }

  /** Adds the method unless the account has it already, and announces a new one. */
  remember(account: Account, type: string, displayName: string): SavedMethod {
    const known = this.usable(account).find((saved) => saved.type === type && saved.displayName === displayName)
    if (known) return known
    const saved = this.add(account, { type, displayName })
    account.pushes.send({ PaymentRegistrationUpdate: { id: saved.id, type } })
    return saved
  }

  makeDefault(account: Account, chosen: SavedMethod) {
    for (const saved of this.of(account)) saved.defaultForDeposits = saved === chosen
  }

  isEnrolled = (account: Account, code: string) => this.#enrolled.has(`${account.id} ${code}`)

  enroll(account: Account, code: string) {
    this.#enrolled.add(`${account.id} ${code}`)
    this.remember(account, code, displayNameOf(account, code))
  }
}

/** The name of a saved method that is no card. */
export function displayNameOf({ details, username, id }: Account, type: string): string {
  if (type.startsWith('PAYPAL')) return JSON.stringify({ email: details.email })
  if (type.startsWith('VENMO')) return `@${username}`
  return type === 'SKRILL' ? details.email : `Account ******${id}`
}
