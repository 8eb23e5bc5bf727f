import type { PriceBlockPM } from './PriceBlockPM'

/** Props shared by all price button variants. */
export interface PriceBlockProps {
  pm: PriceBlockPM
  /** Its index in the row, and the row's size. */
  index?: number
  selectionLength?: number
  label?: string
  showLine?: boolean
  showTeamName?: boolean
  playerProps?: boolean
  isVertical?: boolean
  columnCount?: number
  isHighlighted?: boolean
  labelWithPriceInNewRow?: boolean
}
