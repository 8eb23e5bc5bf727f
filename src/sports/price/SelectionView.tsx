import { observer } from 'mobx-react-lite'
import { memo, useMemo, type ComponentType } from 'react'
import { core } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { Variables } from '@/ui/theme/Variables'
import { OutrightPriceBlock } from './OutrightPriceBlock'
import { PriceBlock } from './PriceBlock'
import { PriceBlockPM } from './PriceBlockPM'
import type { PriceBlockProps } from './priceBlockProps'
import { PriceBlockV2 } from './PriceBlockV2'
import { PriceBlockV3 } from './PriceBlockV3'
import { PriceBlockV4 } from './PriceBlockV4'
import { Box, boxLook } from './priceParts'
import { stateStyles } from './stateStyles'

export interface SelectionViewProps extends Omit<PriceBlockProps, 'pm' | 'label' | 'showLine' | 'showTeamName'> {
  /** 0 renders an empty slot. */
  selectionId: string | number
  isDisplayed?: boolean
  /** The selection's name is the button's label. */
  showName?: boolean
  /** An unknown version renders the event page's button. */
  version?: string
  /** Shows the team's short name on the button. */
  priceBlockWithTeamNames?: boolean
}

const drawings = new Map<string | undefined, ComponentType<PriceBlockProps>>([
  ['v2', PriceBlockV2],
  ['v3', PriceBlockV3],
  ['v4', PriceBlockV4],
  ['outright', OutrightPriceBlock],
])

/**
 * One selection's price button. Reads nothing live: a new price re-renders only the inner button, not this wrapper or
 * the row. A recycling list can simply pass another id.
 */
export const SelectionView = memo(
  observer(function SelectionView({
    selectionId,
    isDisplayed = true,
    showName,
    version,
    priceBlockWithTeamNames,
    ...props
  }: SelectionViewProps) {
    // A missing node is looked up again when new nodes arrive; id 0 never resolves.
    const node = Number(selectionId) ? core.sports.nodeCache.getSelection(selectionId) : undefined
    const pm = useMemo(() => new PriceBlockPM(node), [node])
    if (!isDisplayed) return null

    const Drawing = drawings.get(version) ?? PriceBlock
    const { name, market } = pm.selection
    const look = frameLook((version === 'v3' ? inset : 0) | (showName ? named : 0) | (pm.isAcca ? acca : 0))
    return (
      <Box look={look.wrapper}>
        <Box look={look.item}>
          <Drawing
            {...props}
            pm={pm}
            label={showName ? name : undefined}
            showLine={Boolean(props.isVertical && market?.subtype)}
            showTeamName={Boolean(priceBlockWithTeamNames && !props.isVertical)}
          />
        </Box>
      </Box>
    )
  }),
)

const inset = 1
const named = 2
const acca = 4

const frameLook = stateStyles((states) => ({
  wrapper: boxLook(
    styles.wrapper,
    Variables.SelectionViewJSS.eventWrapper,
    Boolean(states & inset) && Variables.SelectionView.eventWrapper,
    Boolean(states & named) && styles.grows,
  ),
  item: boxLook(
    styles.item,
    Boolean(states & named) && styles.named,
    Boolean(states & acca) && Variables.SelectionView.accaButtonRow,
  ),
}))

const styles = createStyle({
  wrapper: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  item: { flex: 1, minWidth: 0 },
  /** Prices side by side are as high as the one with the longest name. */
  grows: { flexGrow: 1, alignItems: 'stretch' },
  named: { justifyContent: 'center', minHeight: '@selectionHeight', borderBottomWidth: '@selectionBorderBottomWidth' },
})
