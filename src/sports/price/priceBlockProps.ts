import type { PriceBlockPM } from './PriceBlockPM'

/** What every drawing of a price button gets. */
export interface PriceBlockProps {
  pm: PriceBlockPM
  /** Its place in its row, and how many stand there. */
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
