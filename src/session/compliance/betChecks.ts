import { Globals } from '@/base/Globals'
import { serverNow } from '@/core/serverTime'
import { accountStore } from '@/session/account/accountStore'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { displayTime } from '@/ui/format/displayTime'

/** Why this customer can't bet now; empty when they can. Leaves a fresh location proof in its store. */
export async function findBetBlocker(): Promise<string> {
  if (!accountStore.account) return Globals.translate('betslip.session_ended')
  const timeoutEnd = accountStore.accountTimeoutPeriod
  if (timeoutEnd > serverNow())
    return Globals.translate('betslip.error.timedout', '', {
      time: displayTime(timeoutEnd).format('MMM DD, YYYY @ h:mm A'),
    })
  if (!Globals.Features('geocomply.enabled') || geoComplyStore.inApprovedState) return ''
  const proof = await geoComplyStore.getBlackBox('PLACE_BET')
  if (proof?.status !== 'fail') return ''
  const message = Globals.translate('betslip.error.geocomply_unknown_error')
  // The location module's reason, where it is a text, says what to put right.
  return typeof proof.data === 'string' && proof.data ? `${message} (${proof.data})` : message
}
