import { Globals } from '@/base/Globals'
import { device } from '@/platform/device'
import { restingObserver } from '@/ui/binding/restingObserver'
import { createStyle } from '@/ui/theme/resolveStyle'
import { Variables } from '@/ui/theme/Variables'
import { joined } from './PriceBlockPM'
import type { PriceBlockProps } from './priceBlockProps'
import { Box, boxLook, buttonLook, chevrons, PriceButton, textLook, Figures, Words } from './priceParts'
import { flag, liveStates, moved } from './priceStates'
import { stateStyles } from './stateStyles'

/** The price button of lists and cards, with its line above it if it has one. */
export const PriceBlockV2 = restingObserver(function PriceBlockV2({ pm, label, ...props }: PriceBlockProps) {
  const { selection } = pm
  const { odds, lineValue } = selection
  let states = liveStates(selection)
  if (lineValue) states |= flag.line
  if (label) states |= flag.label
  if (odds.length > maxDigits) states |= odds.length > maxDigits + 1 ? flag.longer : flag.long
  if (props.showLine) states |= flag.showLine
  if (props.showTeamName) states |= flag.teamName
  if (props.isVertical) states |= flag.vertical
  if (props.isHighlighted) states |= flag.highlighted
  if (pm.enableBiggerThanThousandFontSize) states |= flag.big
  const look = priceLook(states)

  if (pm.isEmpty) return <Box look={look.place} />
  const team = props.showTeamName ? pm.getTeamName : undefined
  const line = props.showLine ? lineValue : ''
  return (
    <PriceButton
      look={look.button}
      label={pm.accessibleName(joined(joined(team, label), line))}
      selected={selection.selected}
      disabled={selection.isSuspended}
      onPress={pm.onPress}
    >
      {team !== undefined && <Words look={look.team}>{team}</Words>}
      {label !== undefined && <Words look={look.label}>{label}</Words>}
      {line !== '' && <Figures look={look.line}>{line}</Figures>}
      <Box look={look.priceRow}>
        <Figures look={look.price}>{odds}</Figures>
        {states & moved ? chevrons((states & flag.up) !== 0) : null}
      </Box>
    </PriceButton>
  )
})

/** "+140" leaves space for the chevrons; longer prices use a smaller font, moving or not. */
const maxDigits = 4

const priceLook = stateStyles((states) => {
  const has = (state: number) => (states & state) !== 0
  const isSuspended = has(flag.suspended)
  const isChosen = has(flag.selected) && !isSuspended
  const hasLine = has(flag.line) && has(flag.showLine)
  const isColumn =
    Globals.Features('events.priceBlockLineDisplayDiagonally') ||
    (Globals.Features('events.priceAlwaysVertical') && hasLine) ||
    has(flag.label) ||
    has(flag.teamName)

  const frame = [
    styles.frame,
    Globals.Features('events.priceBlockRoundedBorder') && styles.rounded,
    isColumn ? styles.column : styles.row,
    heightOf(states),
    has(flag.teamName) && styles.withTeam,
    has(flag.highlighted) && styles.highlighted,
    isChosen && styles.chosen,
    isSuspended && styles.suspended,
  ]
  const color = isSuspended
    ? styles.suspendedText
    : has(flag.up)
      ? styles.up
      : has(flag.down)
        ? styles.down
        : isChosen
          ? styles.chosenText
          : styles.text
  // Only the price gets the black patch that makes green and red readable on these fills.
  const nameColor = isChosen ? styles.chosenText : has(flag.highlighted) && !isSuspended ? styles.text : color
  const lineColor = isSuspended ? styles.suspendedText : isChosen ? styles.chosenText : styles.lineText

  const main = [
    Globals.Features('events.priceBlockSmallerPrices') ? sizes.small : sizes.normal,
    Globals.Features('events.priceBlockBoldPrices') && styles.bold,
  ]
  const secondary = [
    Globals.Features('events.priceBlockBiggerLines') ? sizes.line : sizes.small,
    !Globals.Features('events.priceBlockBoldPrices') && styles.bold,
  ]
  const emphasisesLine = Globals.Features('events.priceBlockLineHighlight')
  const isSecondary = emphasisesLine && has(flag.line)
  const common = Globals.Features('events.priceBlockCommonFontSize') && styles.common
  const isBeside = hasLine && !isColumn && !Globals.Features('events.priceBlockCenterContent')

  return {
    /** The empty slot. */
    place: boxLook(styles.place, heightOf(states)),
    button: buttonLook(frame),
    team: textLook(styles.name, Variables.PriceBlockV2JSS.teamNameText, nameColor),
    label: textLook(styles.name, nameColor),
    line: textLook(
      emphasisesLine ? main : secondary,
      common,
      styles.centred,
      Globals.Features('events.priceBlockLineDisplayDiagonally') && styles.atStart,
      lineColor,
    ),
    priceRow: boxLook(styles.priceRow, (isChosen || has(flag.highlighted)) && has(moved) && styles.patch),
    price: textLook(
      isSecondary ? secondary : main,
      !hasLine && [sizes.alone, has(flag.long) && styles.long, has(flag.longer) && styles.longer],
      common,
      styles.price,
      isBeside ? styles.beside : styles.centred,
      has(flag.big) && Variables.PriceBlockV2JSS.middlePriceBlock.biggerThanThousand,
      color !== styles.text ? color : isSecondary ? styles.secondaryText : styles.mainText,
    ),
  }
})

function heightOf(states: number): { height: number } {
  if (states & flag.teamName) return { height: device.isIos ? 47 : 45 }
  if (states & flag.highlighted) return { height: 30 }
  return { height: listPriceHeight() }
}

/** Event rows derive their height from this. */
export function listPriceHeight(): number {
  if (Globals.Features('oddsLayoutV2')) return 35
  const { height, heightAndroid } = Variables.PriceBlockV2JSS.baseButtonV2
  return device.isAndroid ? heightAndroid : height
}

const sizes = createStyle(
  device.isAndroid
    ? {
        alone: { fontSize: '@middlePriceBlockFontSizeV2', fontWeight: '@middlePriceBlockFontWeightV2' },
        normal: { fontSize: '@middlePriceBlockFontSizeV2' },
        line: { fontSize: '@middlePriceBlockFontSizeV2' },
        small: { fontSize: '@priceBlockSmallerFontSize' },
      }
    : {
        alone: { fontSize: 14, lineHeight: 18, fontWeight: '@middlePriceBlockFontWeightV2' },
        normal: { fontSize: '@oddsFontSize', lineHeight: 18 },
        line: { fontSize: 13, lineHeight: 16 },
        small: { fontSize: '@oddsSmallerFontSize', lineHeight: 13 },
      },
)

const styles = createStyle({
  frame: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '@selectionButtonActiveButtonBorderV2',
    backgroundColor: '@selectionButtonThemedBackgroundV2',
  },
  place: { alignSelf: 'stretch' },
  rounded: { borderRadius: '@priceBlockBorderRadius' },
  column: { flexDirection: 'column', alignItems: 'stretch' },
  withTeam: { paddingTop: 5 },
  row: { flexDirection: 'row', alignItems: 'center' },
  highlighted: {
    borderColor: '@selectionHighlightedButtonBorderV2',
    backgroundColor: '@selectionHighlightedButtonBackgroundV2',
  },
  chosen: {
    borderColor: '@selectionButtonSelectedBorder',
    backgroundColor: '@selectionButtonSelectedBackgroundV2',
  },
  suspended: {
    borderColor: '@selectionButtonSuspendedBorder',
    backgroundColor: '@selectionButtonSuspendedBackgroundV2',
  },
  priceRow: { position: 'relative', flexGrow: 1, flexShrink: 1, justifyContent: 'center' },
  // Green and red are unreadable on gold or on an image.
  patch: { marginHorizontal: 1, borderRadius: 3, backgroundColor: '@black' },
  name: { fontSize: 9, lineHeight: 12, textAlign: 'center' },
  common: { fontSize: 12 },
  centred: { textAlign: 'center' },
  atStart: { textAlign: 'left' },
  beside: { textAlign: 'right', marginRight: 3 },
  bold: { fontWeight: '700' },
  long: { fontSize: 12 },
  longer: { fontSize: 11 },
  text: { color: '@selectionButtonLabel' },
  price: { marginRight: '@oddsMarginRight' },
  mainText: { color: '@priceBlockV2MainTextColor' },
  secondaryText: { color: '@priceBlockV2SecondaryTextColor' },
  lineText: { color: '@lineLabel' },
  chosenText: { color: '@selectionButtonSelectedLabel' },
  suspendedText: { color: '@selectionButtonSuspendedLabel', fontWeight: 'normal' },
  up: { color: '@selectionButtonTriangleUp' },
  down: { color: '@selectionButtonTriangleDown' },
})
