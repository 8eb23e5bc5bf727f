import { restingObserver } from '@/ui/binding/restingObserver'
import { plainLook } from './plainLook'
import { joined } from './PriceBlockPM'
import type { PriceBlockProps } from './priceBlockProps'
import { Box, PriceButton, Figures, Words } from './priceParts'
import { flag, liveStates, moved } from './priceStates'

/** The price of a runner on a race card. */
export const PriceBlockV3 = restingObserver(function PriceBlockV3({ pm, showLine, showTeamName }: PriceBlockProps) {
  const { selection } = pm
  const { odds, lineValue, isSuspended } = selection
  const states = liveStates(selection) | (showLine ? flag.showLine : 0)
  const look = plainLook(states)
  if (pm.isEmpty) return <Box look={look.place} />
  return (
    <PriceButton
      look={look.column}
      label={pm.accessibleName(joined(showTeamName ? pm.getTeamName : '', showLine ? lineValue : ''))}
      selected={selection.selected}
      disabled={isSuspended}
      onPress={pm.onPress}
    >
      {isSuspended ? (
        look.lock
      ) : (
        <>
          {showTeamName && <Words look={look.name}>{pm.getTeamName}</Words>}
          {showLine && lineValue !== '' && <Figures look={look.line}>{lineValue}</Figures>}
          <Figures look={look.price}>{odds}</Figures>
          {states & moved ? <Box look={look.mark} /> : null}
        </>
      )}
    </PriceButton>
  )
})
