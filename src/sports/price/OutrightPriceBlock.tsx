import { restingObserver } from '@/ui/binding/restingObserver'
import { createStyle } from '@/ui/theme/resolveStyle'
import { Variables } from '@/ui/theme/Variables'
import type { PriceBlockProps } from './priceBlockProps'
import { Box, boxLook, buttonLook, PriceButton, textLook, Figures, Words } from './priceParts'
import { flag, liveStates } from './priceStates'
import { stateStyles } from './stateStyles'

/** A competitor and its price to win. */
export const OutrightPriceBlock = restingObserver(function OutrightPriceBlock({
  pm,
  label,
  showLine,
}: PriceBlockProps) {
  const { selection } = pm
  const { odds } = selection
  const states = (liveStates(selection) & chosenOrSuspended) | (showLine ? flag.showLine : 0)
  const look = outrightLook(states | (odds === '-' ? flag.noPrice : 0))
  if (pm.isEmpty) return <Box look={look.place} />
  return (
    <PriceButton
      look={look.button}
      label={pm.accessibleName(label)}
      selected={selection.selected}
      disabled={selection.isSuspended}
      onPress={pm.onPress}
    >
      <Words lines={2} look={look.label}>
        {label}
      </Words>
      <Box look={look.priceBox}>
        <Figures look={look.price}>{odds}</Figures>
      </Box>
    </PriceButton>
  )
})

const chosenOrSuspended = flag.selected | flag.suspended

const outrightLook = stateStyles((states) => {
  const isSuspended = Boolean(states & flag.suspended)
  const isChosen = Boolean(states & flag.selected)
  return {
    place: boxLook(styles.place),
    button: buttonLook(
      styles.frame,
      Boolean(states & flag.showLine) && styles.spread,
      isSuspended ? styles.suspended : isChosen && styles.chosen,
    ),
    label: textLook(styles.label, { fontWeight: Variables.PriceBlockV2JSS.fontWeight }),
    priceBox: boxLook(styles.priceBox, { borderLeftWidth: Variables.PriceBlockV2JSS.oddsWrapper.borderLeftWidth }),
    price: textLook(
      styles.price,
      isSuspended && states & flag.noPrice ? styles.suspendedText : isChosen && styles.chosenText,
    ),
  }
})

const styles = createStyle({
  place: { height: '@selectionHeight' },
  frame: {
    minHeight: '@selectionHeight',
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: '@priceBlockBorderRadius',
    backgroundColor: '@selectionButtonThemedBackground',
  },
  spread: { justifyContent: 'space-around' },
  chosen: {
    borderColor: '@selectionButtonSelectedBorderColor',
    backgroundColor: '@selectionButtonSelectedBackground',
  },
  suspended: { backgroundColor: '@selectionSuspendedButtonThemedBackground' },
  label: { flex: 4, fontSize: 12, lineHeight: 15, textAlign: 'left', color: '@priceBlockLabel' },
  priceBox: { flex: 1, minWidth: 56, borderLeftColor: '@dark4' },
  price: {
    fontSize: '@selectionButtonEventTextSize',
    lineHeight: 18,
    fontWeight: '700',
    textAlign: 'center',
    color: '@selectionButtonEventText',
  },
  chosenText: { color: '@selectionButtonEventSelectedText' },
  suspendedText: { color: '@selectionButtonSuspendedEventText' },
})
