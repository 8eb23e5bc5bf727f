/*
 * Offers an account the prize wheel for a bet and spins it, leaving the rules to the world's
 * wheel.
 */
import { number } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'

export const wheelServices: readonly Service[] = [
  service({
    name: 'getSpinWheelSections',
    at: 'GET social/rewards/wheel',
    session: 'needed',
    reads: { betId: number },
    answer({ world, session, params }) {
      // Having no offer is a normal outcome and gives an empty object, not a refusal.
      const spinWheel = world.wheel.offer(session.account, params.betId ?? 0)
      return spinWheel ? { spinWheel } : {}
    },
  }),
  service({
    name: 'getSpinWheelWinner',
    at: 'POST social/rewards/wheel/:templateId/spin',
    session: 'needed',
    reads: { templateId: number, betId: number },
    answer({ world, session: { account }, params: { templateId = 0, betId = 0 } }) {
      const spin = world.wheel.spin(account, templateId, betId, world.clock.now())
      // A failed spin is returned as it is, before `balanceChanged`, so the account's balance is
      // reported as changed only after a spin that succeeded.
      if ('errorCode' in spin) return spin
      world.accounts.balanceChanged(account)
      return { bonus: { ...spin.bonus, description: { conditionsUrl: '/bonus-terms' } } }
    },
  }),
]
