import { core } from '@/core'
import { session } from '@/core/session'
import { devWarn } from '@/platform/devWarn'

// A visitor has no bonuses, so all that knows them stays out of the first load.

const load = async () => (await import('./promotionsStore')).promotionsStore

/** The slip offers what the account has. Never rejects. */
export async function refreshBonuses(): Promise<void> {
  if (!session.isLoggedIn) return
  try {
    await (await load()).getPromotions()
  } catch (error) {
    devWarn('The bonuses are not known', error)
  }
}

/** For a login with this session's token, which waits for nothing where the slip is empty. */
export const loadBonuses = async (token: string) =>
  core.betslip.selections.size ? (await load()).loadForSlip(token) : () => {}
