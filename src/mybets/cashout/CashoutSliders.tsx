/*
 * Draws the two panels that open inside the cash-out block: one sells a percentage of the bet, the
 * other sets the values at which it is to be sold automatically. Each panel works with two
 * objects: its own slider model holds the chosen positions and the button states, while the block
 * supplies the current value, whether the bet can be sold, and the cancel and remove actions.
 * Slider movements go to the model, and its new values come back as props. Nothing is sent until a
 * button is pressed.
 */
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { presenter } from '@/ui/binding/presenter'
import { Slider } from '@/ui/controls/Slider'
import type { SliderProps } from '@/ui/controls/sliderProps'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { ActionButton } from './ActionButton'
import {
  AutoCashoutSliderPM,
  PartialCashoutSliderPM,
  percentRange,
  thresholdStep,
  type ControlProps,
} from './sliderModels'

const allMarks = [10, 20, 30, 40, 50, 60, 70, 80, 90]
const narrowMarks = [10, 30, 50, 70, 90]
/**
 * Half of this width is taken off as a left margin in the styles, so that the middle of a mark,
 * not its left edge, stands at the calculated position.
 */
const markWidth = 30

/**
 * Measures from the start of the range, so the marks stay right if it doesn't begin at 0: in a
 * range from 10 to 110 the mark 60 would stand at 50%.
 */
const calculateMarkPosition = (mark: number) =>
  `${((mark - percentRange.min) / (percentRange.max - percentRange.min)) * 100}%` as const

/**
 * The two colours are left out because CashoutSlider sets them itself, after the spread props.
 */
type CashoutSliderProps = Omit<SliderProps, 'thumbColor' | 'trackColor'>

const CashoutSlider = (props: CashoutSliderProps) => (
  <Slider
    {...props}
    thumbColor={desiredSkinTheme.cashOutSliderthumbColor}
    trackColor={desiredSkinTheme.cashOutSliderActiveTrackColor}
  />
)

/**
 * Sends no request: the block forgets the chosen panel and shows its first buttons again.
 */
const Cancel = ({ block }: ControlProps) => (
  <ActionButton
    outlined
    label={Globals.translate('forms.cancel')}
    style={styles.cancel}
    onPress={block.onCashoutCanceled}
  />
)

/**
 * A mark lights up on an exact match: at 30 the "30%" mark turns white, at 31 none does. The label
 * depends on the block and the disabled state on the model, so a suspended bet keeps the panel
 * open with a dead button that says why.
 */
export const PartialCashoutSlider = presenter(PartialCashoutSliderPM, function PartialCashoutSlider({ pm, block }) {
  const marks = useIsNarrow() ? narrowMarks : allMarks
  return (
    <>
      <ThemedView>
        <CashoutSlider
          {...percentRange}
          step={1}
          label={Globals.translate('betslip.cashout_share')}
          value={pm.percent}
          valueText={`${pm.percent}%`}
          onChange={pm.onSliderValueChanged}
        />
        <ThemedView aria-hidden style={styles.marks}>
          {marks.map((mark) => (
            <ThemedText
              key={mark}
              style={[styles.mark, { left: calculateMarkPosition(mark) }, mark === pm.percent && styles.chosenMark]}
            >
              {mark}%
            </ThemedText>
          ))}
        </ThemedView>
      </ThemedView>
      <ThemedView style={styles.buttons}>
        <Cancel block={block} />
        <ActionButton
          label={block.isEnabled ? pm.cashoutButtonText : Globals.translate('betslip.cashout_unavailable')}
          disabled={!pm.canCashOut}
          style={styles.grow}
          onPress={pm.onCashout}
        />
      </ThemedView>
    </>
  )
})

/**
 * The two tracks meet at the current value: at $23.75 the captions run from $0.00 to $23.75 and
 * from there to the potential payout. Removal goes straight to the block, as it needs no slider
 * position, while saving goes through the model.
 */
export const AutoCashoutSlider = presenter(AutoCashoutSliderPM, function AutoCashoutSlider({ pm, block }) {
  const value = block.maxCashoutValue
  return (
    <>
      <Threshold
        {...pm.lossRange}
        label={Globals.translate('betslip.auto_cash_out_min')}
        ends={[0, value]}
        value={pm.minPrice}
        isSet={pm.thresholds.stopLoss !== undefined}
        onChange={pm.onLossChange}
      />
      <Threshold
        {...pm.winRange}
        label={Globals.translate('betslip.auto_cash_out_max')}
        ends={[value, pm.potentialPayout]}
        value={pm.maxPrice}
        isSet={pm.thresholds.stopWin !== undefined}
        onChange={pm.onWinChange}
      />
      <ThemedView style={styles.buttons}>
        <Cancel block={block} />
        <ActionButton
          outlined
          label={Globals.translate('betslip.auto_cash_out_remove')}
          disabled={pm.isRemoveDisabled}
          style={styles.grow}
          onPress={block.onDeleteAutoCashout}
        />
      </ThemedView>
      <ActionButton
        label={block.isEnabled ? pm.cashoutButtonText : Globals.translate('betslip.cashout_unavailable')}
        disabled={!pm.canSave}
        onPress={pm.onSave}
      />
    </>
  )
})

interface ThresholdProps extends Omit<CashoutSliderProps, 'step' | 'valueText'> {
  /**
   * The amounts printed below the track. They are captions and don't limit the slider, which takes
   * its limits from min and max.
   */
  ends: [number, number]
  /**
   * False while no threshold is chosen: the thumb still has a position, but the text says "not
   * set" instead of showing that position as an amount.
   */
  isSet: boolean
}

/**
 * The maximum is raised to the minimum where the range would be reversed: a minimum of 0.1 with a
 * maximum of 0.05 gives a track from 0.1 to 0.1. The props after the spread must stay there, or
 * the caller's max would win.
 */
function Threshold({ ends, isSet, ...slider }: ThresholdProps) {
  return (
    <ThemedView style={styles.threshold}>
      <ThemedText style={[styles.label, styles.thresholdName]}>{slider.label}</ThemedText>
      <ThemedView style={styles.grow}>
        <CashoutSlider
          {...slider}
          max={Math.max(slider.min, slider.max)}
          step={thresholdStep}
          valueText={isSet ? formatMoney(slider.value) : Globals.translate('betslip.auto_cash_out_not_set')}
        />
        <ThemedView style={styles.ends}>
          <ThemedText style={styles.label}>{formatMoney(ends[0])}</ThemedText>
          <ThemedText style={styles.label}>{formatMoney(ends[1])}</ThemedText>
        </ThemedView>
      </ThemedView>
    </ThemedView>
  )
}

const styles = createStyle({
  // Inset by half a thumb, as its centre never reaches the ends of the track.
  marks: { height: 18, marginHorizontal: 14 },
  mark: {
    position: 'absolute',
    width: markWidth,
    marginLeft: -markWidth / 2,
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '700',
    textAlign: 'center',
    color: '@cashOutSliderLabelText',
  },
  chosenMark: { color: '@white' },
  buttons: { flexDirection: 'row', gap: 8 },
  cancel: { width: '26%' },
  grow: { flex: 1 },
  threshold: { flexDirection: 'row', gap: 4 },
  thresholdName: { width: 30, lineHeight: 44 },
  label: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: '@cashOutSliderLabelText' },
  ends: { marginTop: -6, flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'none' },
})
