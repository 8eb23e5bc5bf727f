/*
 * Lets a logged-in user list, inspect, claim and cancel bonuses by code. Each handler works on the
 * account of its session, and the two that change something follow the same order: check, change
 * the entitlement, report the new balance, then answer with the full entitlement lists. The clock
 * is read once per change, so the change and the reply agree on what is active.
 */
import { text } from '@sandbox/http/parameters'
import { refuse } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { cancel, entitlementsReply, takeUp } from '@sandbox/world/accounts/entitlements'

export const bonusServices: readonly Service[] = [
  service({
    name: 'getBonusEntitlements',
    at: 'POST api/getBonusEntitlements',
    session: 'needed',
    answer: ({ world, session }) => entitlementsReply(session.account, world.clock.now()),
  }),
  service({
    name: 'getBonusDetails',
    at: 'POST api/getBonusDetails',
    session: 'needed',
    reads: { bonusCode: text },
    answer({ session: { account }, params }) {
      // Looks through entitlements of every type, so details can also be had for a bonus that is
      // not active.
      const found = account.entitlements.find(({ bonus }) => bonus.bonusCode === params.bonusCode)
      if (!found) return refuse('BONUS_NOT_FOUND', 'Bonus validation... No bonus found')
      const { freebet, registrationBonus, promotionId, depositBonus } = found.bonus
      return { Bonus: { freebet, registrationBonus, promotionId, depositBonus } }
    },
  }),
  service({
    name: 'saveAccountEntitlement',
    at: 'POST api/saveAccountEntitlement',
    session: 'needed',
    reads: { bonusCode: text },
    answer({ world, session: { account }, params }) {
      const now = world.clock.now()
      // A deposit bonus takes a deposit.
      const isForDeposit = account.entitlements.some(
        ({ bonus }) => bonus.bonusCode === params.bonusCode && bonus.depositBonus,
      )
      // The deposit test comes first because `takeUp` does the claiming itself: once it has run
      // with success, the account has changed.
      if (isForDeposit || !takeUp(account, params.bonusCode, now))
        return refuse('BONUS_NOT_CLAIMABLE', 'This code has no bonus for you to claim')
      world.accounts.balanceChanged(account)
      return entitlementsReply(account, now)
    },
  }),
  service({
    name: 'voidAccountEntitlement',
    at: 'POST api/voidAccountEntitlement',
    session: 'needed',
    reads: { bonusCode: text },
    answer({ world, session: { account }, params }) {
      const now = world.clock.now()
      // A code may belong to several entitlements, so all of them are kept for the in-play test.
      // That test precedes the search for an active one: a code in use gives BONUS_IN_USE,
      // whatever the type of its entitlements.
      const own = account.entitlements.filter(({ bonus }) => bonus.bonusCode === params.bonusCode)
      if (own.some((entitlement) => world.bets.isInPlay(account, entitlement)))
        return refuse('BONUS_IN_USE', 'A bet on a running event uses this bonus')
      const active = own.find(({ entitlementType }) => entitlementType === 'ACTIVE')
      if (!active) return refuse('BONUS_NOT_FOUND', 'You have no active bonus with this code')
      cancel(account, active, now)
      world.accounts.balanceChanged(account)
      return entitlementsReply(account, now)
    },
  }),
]
