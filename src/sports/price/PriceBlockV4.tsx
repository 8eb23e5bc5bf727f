import { Globals } from '@/base/Globals'
import { restingObserver } from '@/ui/binding/restingObserver'
import { plainLook } from './plainLook'
import { joined } from './PriceBlockPM'
import type { PriceBlockProps } from './priceBlockProps'
import { Box, chevrons, PriceButton, Figures, Words } from './priceParts'
import { flag, liveStates, moved } from './priceStates'

/** A label, abbreviated per the feature table ("Home"), next to the price. */
export const PriceBlockV4 = restingObserver(function PriceBlockV4({ pm, showLine, showTeamName }: PriceBlockProps) {
  const { selection } = pm
  const { odds, lineValue, type, isSuspended } = selection
  const states = liveStates(selection) | (showLine ? flag.showLine : 0)
  const look = plainLook(states)
  if (pm.isEmpty) return <Box look={look.place} />
  const side = Globals.Features(`abbreviations.${type}`) || type
  return (
    <PriceButton
      look={look.row}
      label={pm.accessibleName(joined(side, showLine ? lineValue : ''))}
      selected={selection.selected}
      disabled={isSuspended}
      onPress={pm.onPress}
    >
      {isSuspended ? (
        look.lock
      ) : (
        <>
          <Words look={look.type}>{side}</Words>
          {showLine && lineValue !== '' && (
            <Figures look={showTeamName ? look.wideLine : look.line}>{lineValue}</Figures>
          )}
          <Figures look={look.price}>{odds}</Figures>
          {states & moved ? chevrons((states & flag.up) !== 0) : null}
        </>
      )}
    </PriceButton>
  )
})
