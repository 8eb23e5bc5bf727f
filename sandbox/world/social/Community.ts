/*
 * Keeps one `Member` object for each known id and derives follower counts, fans and the ranking
 * from these objects. Rows tied to an account take its id; the others become simulated fans.
 * Members of further accounts are made when first asked for and enter the ranking only through
 * `list`. Callers must pass these same objects around, as `following` compares them by identity.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import { memberRows, type Member, type MemberRow } from './members'

/**
 * Account ids must stay below this, since fans and accounts share one map.
 */
const firstFanId = 900_001

/** The members of social betting, and who follows whom. */
export class Community {
  readonly #accounts: Accounts
  readonly #members = new Map<number, Member>()
  readonly #listed = new Set<Member>()

  constructor(accounts: Accounts) {
    this.#accounts = accounts
    for (const [index, row] of memberRows.entries()) {
      const account = row.username === undefined ? undefined : accounts.find(row.username)
      this.#listed.add(this.#add(account?.id ?? firstFanId + index, row, account))
    }
  }

  memberOf = (account: Account): Member =>
    this.#members.get(account.id) ?? this.#add(account.id, { alias: `Player${account.id}`, audience: 0 }, account)

  /** Undefined for an unknown id, and for a private profile unless the viewer owns it. */
  find(id: number, viewer: Member | undefined): Member | undefined {
    const account = this.#accounts.all.find((each) => each.id === id)
    // An account that nobody has asked about yet gets its member here; fans have no account and
    // are looked up directly.
    const member = account ? this.memberOf(account) : this.#members.get(id)
    return member?.isPrivate && member !== viewer ? undefined : member
  }

  list(member: Member) {
    this.#listed.add(member)
  }

  /** The public members, most followed first. */
  get ranking(): Member[] {
    return [...this.#listed]
      .filter(({ isPrivate }) => !isPrivate)
      .sort((one, other) => this.followersOf(other) - this.followersOf(one))
  }

  get fans(): Member[] {
    return [...this.#members.values()].filter(({ account }) => !account)
  }

  /**
   * A fixed audience plus the members who follow: an audience of 50 and two such members give 52.
   */
  followersOf = (member: Member): number =>
    member.audience + [...this.#members.values()].filter(({ following }) => following.has(member)).length

  #add(id: number, row: MemberRow, account: Account | undefined): Member {
    const { alias, audience, picture, recommended = false, tips = 0 } = row
    const member = { id, alias, audience, picture, recommended, tips, account, isPrivate: false }
    const added = { ...member, following: new Set<Member>() }
    this.#members.set(id, added)
    return added
  }
}
