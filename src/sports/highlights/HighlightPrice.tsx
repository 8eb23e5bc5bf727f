import { Globals } from '@/base/Globals'
import type { SelectionNode } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'

/** A price on a highlight card. */
export const HighlightPrice = ({ selection }: { selection: SelectionNode }) => (
  <SelectionView
    selectionId={selection.id}
    index={1}
    selectionLength={1}
    isHighlighted
    priceBlockWithTeamNames={Boolean(Globals.Features('highlights.v2'))}
    version="v2"
  />
)
