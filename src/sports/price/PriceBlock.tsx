import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { restingObserver } from '@/ui/binding/restingObserver'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { joined } from './PriceBlockPM'
import type { PriceBlockProps } from './priceBlockProps'
import { Blink, Box, boxLook, buttonLook, PriceButton, textLook, Figures, Words } from './priceParts'
import { flag, liveStates, moved } from './priceStates'
import { stateStyles } from './stateStyles'

/** The event page's price button: label on the left, price on the right. */
export const PriceBlock = restingObserver(function PriceBlock({ pm, label, ...props }: PriceBlockProps) {
  const { selection } = pm
  const { odds, selected } = selection
  const isLast = props.selectionLength !== undefined && props.index === props.selectionLength - 1
  // Without its line a price is ambiguous, so a long name must not push the line out.
  const needsLine = label !== undefined && !props.isVertical && pm.line !== '' && !label.includes(pm.line)
  const isStacked = Boolean(props.labelWithPriceInNewRow || Globals.Features('events.displayPriceInNewRow'))
  const hasLineBeside = needsLine && !isStacked
  let states = liveStates(selection)
  if (odds === '-') states |= flag.noPrice
  if (hasLineBeside) states |= flag.lineBeside
  if (label !== undefined && label.length > (isStacked ? longLine : longLabel)) states |= flag.longLabel
  if (label !== undefined) states |= flag.label
  if (isStacked) states |= flag.newRow
  if (pm.isAcca) states |= flag.acca
  if (!isLast) states |= flag.separator
  if (props.showLine) states |= flag.showLine
  if ((props.columnCount ?? 0) >= 3) states |= flag.manyColumns
  const look = priceLook(states)

  if (pm.isEmpty) return <Box look={look.place} />
  const words =
    label !== undefined && props.isVertical ? pm.line : needsLine && isStacked ? `${label} ${pm.line}` : label
  const line = props.showLine || hasLineBeside ? pm.line : undefined
  const price = betBuilderStore.building ? buildingText(selected, props.playerProps) : odds
  return (
    <PriceButton
      look={look.button}
      label={pm.accessibleName(joined(words, line), price)}
      selected={selected}
      disabled={selection.isSuspended}
      onPress={pm.onPress}
    >
      {words !== undefined && (
        <Words lines={pm.isAcca ? 0 : 2} look={look.label}>
          {words}
        </Words>
      )}
      {line !== undefined && <Figures look={look.line}>{line}</Figures>}
      <Figures look={look.price}>{price}</Figures>
      {selected && !(states & moved) && !Globals.Features('events.selectionWithoutTick') && tick(label !== undefined)}
      {states & moved ? moveMark((states & flag.up) !== 0, label !== undefined) : null}
    </PriceButton>
  )
})

function buildingText(selected: boolean, isShort = false): string {
  if (!selected) return 'ADD'
  return isShort ? 'RMV' : 'REMOVE'
}

/** Longer labels use a smaller font, to fit two lines. */
const longLabel = 24
/** The same for a single-line label. */
const longLine = 18

const priceLook = stateStyles((states) => {
  const has = (state: number) => (states & state) !== 0
  const isSuspended = has(flag.suspended)
  const isBeside = has(flag.label) && !has(flag.newRow)
  const text = [
    styles.text,
    isSuspended && styles.suspendedShadow,
    isSuspended && has(flag.noPrice) ? styles.suspendedText : has(flag.selected) && styles.chosenText,
  ]
  return {
    place: boxLook(styles.place),
    button: buttonLook(
      styles.frame,
      isBeside && styles.row,
      has(flag.label) && has(flag.newRow) && styles.stacked,
      has(flag.showLine) && styles.spread,
      has(flag.separator) && { borderRightWidth: Variables.PriceBlockV2JSS.activeButton.border },
      has(flag.selected) && styles.chosen,
      isSuspended && styles.suspended,
    ),
    label: textLook(
      text,
      styles.label,
      has(flag.longLabel) && styles.longLabel,
      isBeside ? styles.beside : styles.above,
      isBeside && has(flag.lineBeside) && styles.beforeLine,
      isBeside &&
        has(flag.manyColumns) &&
        Boolean(Globals.Features('events.threeColumnDisplayShortLabels')) &&
        styles.short,
      has(flag.acca) && Variables.PriceBlock.accaLabel,
      Boolean(Globals.Features('events.displayPriceFirstRow')) && styles.light,
    ),
    line: has(flag.lineBeside)
      ? textLook(text, styles.label, isBeside ? styles.lineBeside : styles.above)
      : textLook(styles.line, has(flag.selected) && styles.chosenLine),
    price: textLook(text, styles.price),
  }
})

// Static elements are created once.
let ticks: { beside: React.JSX.Element; alone: React.JSX.Element } | undefined

/** A price alone in a narrow column has less space in its corner. */
function tick(isBeside: boolean): React.JSX.Element {
  ticks ??= {
    beside: (
      <Box look={boxLook(styles.corner)}>
        <ThemedEntypoIcon name="check" size={11} style={styles.check} />
      </Box>
    ),
    alone: (
      <Box look={boxLook(styles.corner, styles.smallCorner)}>
        <ThemedEntypoIcon name="check" size={8} style={[styles.check, styles.smallCheck]} />
      </Box>
    ),
  }
  return isBeside ? ticks.beside : ticks.alone
}

const moveMarks = new Map<number, React.JSX.Element>()

/** On a black patch at the button's edge, as green and red are unreadable on white or gold. */
function moveMark(isUp: boolean, isBeside: boolean): React.JSX.Element {
  const key = Number(isUp) + 2 * Number(isBeside)
  let mark = moveMarks.get(key)
  if (!mark) {
    mark = (
      <Box look={boxLook(styles.mark, isBeside ? styles.markBeside : styles.markAbove)}>
        <Blink look={boxLook(styles.triangle, isUp ? styles.rise : styles.fall)} />
      </Box>
    )
    moveMarks.set(key, mark)
  }
  return mark
}

/** Space is reserved for the move mark and the tick, so that the price never shifts. */
const markWidth = 14

const styles = createStyle({
  place: { height: '@selectionHeight' },
  frame: {
    flexGrow: 1,
    minHeight: '@selectionHeight',
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: '@priceBlockBorderRadius',
    borderColor: '@selectionButtonActiveButtonBorder',
    backgroundColor: '@selectionButtonThemedBackground',
  },
  row: { flexDirection: 'row', paddingLeft: 10, paddingRight: markWidth + 4 },
  stacked: { paddingLeft: 2, paddingRight: markWidth + 2 },
  spread: { flexDirection: 'row', justifyContent: 'space-around' },
  chosen: { backgroundColor: '@selectionButtonSelectedBackground' },
  suspended: { backgroundColor: '@selectionSuspendedButtonThemedBackground' },
  text: {
    fontSize: '@selectionButtonEventTextSize',
    lineHeight: 17,
    color: '@selectionButtonEventText',
    textShadowColor: '@selectionButtonEventShadow',
    textShadowOffset: { width: 0, height: -1 },
  },
  chosenText: { color: '@selectionButtonEventSelectedText' },
  suspendedText: { color: '@selectionButtonSuspendedEventText' },
  suspendedShadow: { textShadowColor: '@selectionButtonSuspendedEventShadow' },
  label: { fontSize: 12, lineHeight: 15, fontWeight: '500' },
  longLabel: { fontSize: 11, lineHeight: 13 },
  beside: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0, marginRight: 6, textAlign: 'left' },
  beforeLine: { flexGrow: 0, flexBasis: 'auto', marginRight: 3 },
  lineBeside: { flexShrink: 0, paddingRight: 4, marginRight: 'auto' },
  above: { maxWidth: '100%', textAlign: 'center' },
  short: { flexGrow: 0, flexBasis: 'auto', width: '40%' },
  light: { fontWeight: 'normal' },
  price: { flexShrink: 0, fontWeight: '700', textAlign: 'center' },
  line: { fontSize: 12, lineHeight: 15, color: '@selectionButtonLabel' },
  chosenLine: { color: '@selectionButtonActiveLabel' },
  corner: {
    position: 'absolute',
    top: 0,
    right: 0,
    borderTopWidth: 22,
    borderLeftWidth: 22,
    borderColor: 'transparent',
    borderTopColor: '@selectionButtonCornerTriangle',
    borderTopRightRadius: '@priceBlockBorderRadius',
  },
  check: { position: 'absolute', top: -21, right: 1, color: '@selectionButtonCheckIcon' },
  smallCorner: { borderTopWidth: 15, borderLeftWidth: 15 },
  smallCheck: { top: -14 },
  mark: { position: 'absolute', alignItems: 'center', justifyContent: 'center', backgroundColor: '@black' },
  markBeside: {
    top: 0,
    right: 0,
    bottom: 0,
    width: markWidth,
    borderTopRightRadius: '@priceBlockBorderRadius',
    borderBottomRightRadius: '@priceBlockBorderRadius',
  },
  markAbove: { top: 0, width: 16, height: 8, borderBottomLeftRadius: 4, borderBottomRightRadius: 4 },
  // The CSS triangle trick: two borders meet on a diagonal.
  triangle: { width: 0, height: 0, borderColor: 'transparent', borderLeftWidth: 3.5, borderRightWidth: 3.5 },
  rise: { borderBottomWidth: 5.5, borderBottomColor: '@selectionButtonTriangleUp' },
  fall: { borderTopWidth: 5.5, borderTopColor: '@selectionButtonTriangleDown' },
})
