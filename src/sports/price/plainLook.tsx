import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon } from '@/ui/theme/themed'
import { chevronStyles } from './chevronStyles'
import { boxLook, buttonLook, textLook } from './priceParts'
import { flag } from './priceStates'
import { stateStyles } from './stateStyles'

/** Styles that race cards and the abbreviated button share. */
export const plainLook = stateStyles((states) => {
  const has = (state: number) => (states & state) !== 0
  const isSuspended = has(flag.suspended)
  const isChosen = has(flag.selected) && !isSuspended
  const frame = [styles.frame, isChosen && styles.chosen, isSuspended && styles.suspended]
  const common = Boolean(Globals.Features('events.priceBlockCommonFontSize')) && styles.common
  const text = [styles.text, isChosen && styles.chosenText]
  return {
    place: boxLook(styles.place),
    column: buttonLook(frame, !isSuspended && [has(flag.up) && styles.rise, has(flag.down) && styles.fall]),
    row: buttonLook(frame, styles.row),
    name: textLook(text, styles.name),
    type: textLook(text, styles.name, isChosen && styles.chosenLabel),
    line: textLook(text, styles.line, common),
    wideLine: textLook(text, styles.line, common, styles.wide),
    price: textLook(
      text,
      styles.price,
      has(flag.showLine) && styles.priceWithLine,
      common,
      !isChosen && [has(flag.up) && styles.up, has(flag.down) && styles.down],
    ),
    /** One static chevron: faint and at the top for a rise, near the bottom for a fall. */
    mark: boxLook(
      chevronStyles.chevron,
      styles.mark,
      has(flag.up) ? [chevronStyles.up.side, styles.risen] : [chevronStyles.down.side, styles.fallen],
    ),
    /** Replaces the content while the price is suspended. */
    lock: <ThemedEntypoIcon name="lock" size={16} style={styles.lock} />,
  }
})

const styles = createStyle({
  place: { alignSelf: 'stretch', height: 38 },
  frame: {
    alignSelf: 'stretch',
    height: 38,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '@selectionButtonActiveButtonBorderV2',
    borderRadius: '@priceBlockBorderRadius',
    backgroundColor: '@selectionButtonThemedBackgroundV2',
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingRight: 14 },
  chosen: { backgroundColor: '@selectionButtonSelectedBackgroundV2' },
  suspended: {
    justifyContent: 'center',
    borderColor: '@selectionButtonSuspendedBorder',
    backgroundColor: '@selectionButtonSuspendedBackgroundV2',
  },
  rise: { borderColor: '@selectionButtonTriangleUp' },
  fall: { borderColor: '@selectionButtonTriangleDown' },
  text: { color: '@selectionButtonLabel' },
  chosenText: { color: '@selectionButtonSelectedLabel' },
  chosenLabel: { color: '@priceBlockLabel' },
  name: { fontSize: 11, lineHeight: 14 },
  line: { fontSize: 12, lineHeight: 15, fontWeight: '700' },
  wide: { flex: 1 },
  price: { fontSize: 14, lineHeight: 18, fontWeight: '600' },
  priceWithLine: { fontSize: 12, lineHeight: 15 },
  common: { fontSize: 12 },
  mark: { position: 'absolute', right: 5 },
  risen: { top: 4, opacity: 0.5 },
  fallen: { bottom: 5 },
  up: { color: '@selectionButtonTriangleUp' },
  down: { color: '@selectionButtonTriangleDown' },
  lock: { color: '@selectionButtonSuspendedLabel' },
})
