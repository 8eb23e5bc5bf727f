import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { selectionController } from '@/betslip/selectionController'
import { core, type SelectionNode } from '@/core'
import { isGone } from '@/core/betslip/betslip'
import { session } from '@/core/session'
import { showAlert } from '@/ui/overlays/showAlert'
import type { BetRecord } from './betRecords'

/** Adds the bet's selections to the slip, at today's prices and without a stake, and shows it. Never rejects. */
export async function fetchRebet({ betParts }: BetRecord): Promise<void> {
  const isCurrent = session.mark()
  const ids = [...new Set(betParts.map(({ selectionId }) => selectionId))]
  const offered = await findOffered(ids).catch(() => undefined)
  if (!isCurrent() || !betslipStore.showModal) return
  if (!offered) return showAlert(Globals.translate('mybets.rebet.failed'), Globals.translate('page.check_connection'))
  if (!offered.length) return showAlert(Globals.translate('mybets.rebet.none'), '')

  for (const selection of offered) {
    selectionController.addSelection(selection)
    // The slip is full, and has said so.
    if (!selection.selected) break
  }
  if (Globals.Features('betslip.new')) betslipStore.toggleBetslipModal(false)
  betslipStore.openSlip()
  if (offered.length < ids.length) showAlert(Globals.translate('mybets.rebet.some'), '')
}

async function findOffered(ids: readonly number[]): Promise<SelectionNode[]> {
  const events = await core.sports.getEvents({ filters: [{ field: 'selectionId', values: ids.map(String) }] })
  // The cache also holds the selections of events that have ended since they were loaded.
  return ids
    .flatMap((id) => core.sports.nodeCache.getSelection(id) ?? [])
    .filter(
      (selection) => events.some((event) => event === selection.event) && (selection.hasOnlySP || !isGone(selection)),
    )
}
