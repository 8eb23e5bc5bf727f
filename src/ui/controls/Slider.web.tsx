import type { CSSProperties } from 'react'
import { palette } from '@/ui/theme/palette'
import type { SliderProps } from './sliderProps'

const thumb = 28

const trackRule = `height: 4px; border-radius: 2px;
  background: linear-gradient(to right, var(--track) var(--filled), ${palette.grey} var(--filled));`
const thumbRule = `appearance: none; box-sizing: border-box; width: ${thumb}px; height: ${thumb}px;
  border: 6px solid var(--thumb); border-radius: 50%; background: white;`

/** A browser drops a whole rule for one selector that it doesn't know, so each engine has its own. */
const css = `
.slider { appearance: none; width: 100%; height: 44px; margin: 0; background: none; cursor: pointer }
.slider::-webkit-slider-runnable-track { ${trackRule} }
.slider::-moz-range-track { ${trackRule} }
.slider::-webkit-slider-thumb { ${thumbRule} margin-top: ${2 - thumb / 2}px }
.slider::-moz-range-thumb { ${thumbRule} }`

/** The browser's own control, because the phones' package takes no keyboard input on the web. */
export function Slider({ label, value, valueText, min, max, step, thumbColor, trackColor, onChange }: SliderProps) {
  const share = max > min ? (value - min) / (max - min) : 0
  const variables = {
    '--thumb': thumbColor,
    '--track': trackColor,
    '--filled': `calc(${thumb / 2}px + (100% - ${thumb}px) * ${share})`,
  }
  return (
    <>
      <style href="slider" precedence="default">
        {css}
      </style>
      <input
        type="range"
        className="slider"
        aria-label={label}
        aria-valuetext={valueText}
        value={value}
        min={min}
        max={max}
        step={step}
        style={variables as CSSProperties}
        onChange={({ target }) => onChange(target.valueAsNumber)}
      />
    </>
  )
}
