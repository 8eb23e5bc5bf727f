import { reaction } from 'mobx'
import { Globals } from '@/base/Globals'
import { onBooted } from '@/base/lifecycle'
import { core } from '@/core'
import { accountStore } from '@/session/account/accountStore'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { displayTime } from '@/ui/format/utils'

/** Until the operator has named the account's own. */
const usualMinStake = 0.1

/** Why this customer can't bet now; nothing when they can. Leaves a fresh proof of the location with its store. */
export async function findBetBlocker(): Promise<string> {
  if (!accountStore.account) return Globals.translate('betslip.session_ended')
  const timeoutEnd = Number(accountStore.accountTimeoutPeriod)
  if (timeoutEnd > Date.now())
    return Globals.translate('betslip.error.timedout', '', {
      time: displayTime(timeoutEnd).format('MMM DD, YYYY @ h:mm A'),
    })
  if (!Globals.Features('geocomply.enabled') || geoComplyStore.inApprovedState) return ''
  const proof = await geoComplyStore.getBlackBox('PLACE_BET')
  return proof?.status === 'fail' ? Globals.translate('betslip.error.geocomply_unknown_error') : ''
}

core.betslip.beforePlaceBet = findBetBlocker

reaction(
  () => accountStore.account?.minStake || usualMinStake,
  (minStake) => (core.betslip.minStake = minStake),
  { fireImmediately: true },
)

// Either side may change it: the account's preferences, and the switch on the slip. Both begin with a feature, and
// features are not known before the boot.
onBooted.add(() => {
  reaction(
    () => displayPreferencesStore.acceptAllOddsChange,
    (accepts) => (core.betslip.acceptOddsChanges = accepts),
    { fireImmediately: true },
  )
  reaction(
    () => core.betslip.acceptOddsChanges,
    (accepts) => {
      if (accepts !== displayPreferencesStore.acceptAllOddsChange)
        displayPreferencesStore.setAcceptAllOddsChange(accepts)
    },
  )
})
