/*
 * Maps the shared slider props to the native slider, which reports each new value to the owner
 * through `onChange`.
 */
import NativeSlider from '@react-native-community/slider'
import { palette } from '@/ui/theme/palette'
import type { SliderProps } from './sliderProps'

export function Slider({ label, value, valueText, min, max, step, thumbColor, trackColor, onChange }: SliderProps) {
  // Screen readers get `valueText` in place of the bare number, and a tap on the track moves the
  // thumb there.
  return (
    <NativeSlider
      accessibilityLabel={label}
      accessibilityValue={{ text: valueText }}
      value={value}
      minimumValue={min}
      maximumValue={max}
      step={step}
      tapToSeek
      thumbTintColor={thumbColor}
      minimumTrackTintColor={trackColor}
      maximumTrackTintColor={palette.grey}
      style={{ height: 44 }}
      onValueChange={onChange}
    />
  )
}
