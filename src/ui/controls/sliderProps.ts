export interface SliderProps {
  /** The accessible name. */
  label: string
  value: number
  /** The value as a screen reader says it: "50%". */
  valueText: string
  min: number
  max: number
  step: number
  thumbColor: string
  /** Of the track up to the thumb. */
  trackColor: string
  onChange: (value: number) => void
}
