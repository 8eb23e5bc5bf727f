import type { CSSProperties, MouseEvent, ReactNode } from 'react'
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { desiredSkinTheme } from '../../ui/theme/desiredSkinTheme'
import type { ThemedStyleProp } from '../../ui/theme/themedStyle'
import type { PriceButtonProps, WordsProps } from './pricePartProps'
import { textStyle, viewStyle } from './stateStyles'

// Prices are drawn of the browser's own elements: thousands of changes a second leave no time for views that listen to
// gestures and resolve their styles anew. A look is a list of class names.

export type BoxLook = string
export type TextLook = string
export type ButtonLook = string

/** React Native for the web turns a style into class names when its style sheet is called. */
const classNames = (...styles: (ViewStyle | TextStyle)[]): string =>
  (StyleSheet as unknown as (styles: unknown) => [string, unknown])(styles)[0]

export const boxLook = (...parts: ThemedStyleProp[]): BoxLook => `price-box ${classNames(viewStyle(...parts))}`
export const textLook = (...parts: ThemedStyleProp[]): TextLook => `price-text ${classNames(textStyle(...parts))}`
export const buttonLook = (...parts: ThemedStyleProp[]): ButtonLook =>
  `price-box price-button ${classNames(viewStyle(...parts))}`

// Ten blinks are one round: at the end of each the browser wakes the page, and many prices blink at a time.
const blinks = Array.from({ length: 21 }, (_, fade) => `${fade * 5}%{opacity:${(fade + 1) % 2}}`).join('')

// The button reaches beyond its edge, so that each price can be touched on 44 points.
const rules = `
.price-box{display:flex;flex-direction:column;box-sizing:border-box;position:relative;min-width:0;margin:0;padding:0;border:0 solid}
.price-text{display:block;overflow:hidden;text-overflow:ellipsis;white-space:nowrap}
.price-button{contain:layout style;font:inherit;cursor:pointer;touch-action:manipulation;-webkit-tap-highlight-color:transparent;user-select:none}
.price-button:active{opacity:.9}
.price-button[aria-disabled=true]{cursor:default;opacity:1}
.price-button::after{content:"";position:absolute;inset:-5px 0}
.price-move{position:absolute;right:0;top:0;bottom:0;width:8px;background:center no-repeat}
@keyframes price-blink{${blinks}}
@media(prefers-reduced-motion:no-preference){.price-blink{animation:price-blink 10s infinite}}
`

/** Class names of one rule each stand before those that React Native writes later, which therefore win. */
const sheet = document.createElement('style')
sheet.textContent = rules
document.head.prepend(sheet)

export function Box({ look, children }: { look: BoxLook; children?: ReactNode }) {
  return <div className={look}>{children}</div>
}

const severalLines: CSSProperties = { display: '-webkit-box', WebkitBoxOrient: 'vertical', whiteSpace: 'normal' }
const clamps = new Map<number, CSSProperties | undefined>([[1, undefined]])

function clampOf(lines: number): CSSProperties | undefined {
  if (!clamps.has(lines)) clamps.set(lines, { ...severalLines, WebkitLineClamp: lines || 'none' })
  return clamps.get(lines)
}

export function Words({ look, lines = 1, children }: WordsProps<TextLook>) {
  return (
    <span className={look} style={clampOf(lines)}>
      {children}
    </span>
  )
}

export function PriceButton({ look, label, selected, disabled, onPress, children }: PriceButtonProps<ButtonLook>) {
  // A press on a suspended price must not open the event around it either, so the browser may not swallow it.
  const onClick = (event: MouseEvent) => {
    event.stopPropagation()
    if (!disabled) onPress()
  }
  return (
    <button
      type="button"
      className={look}
      aria-label={label}
      aria-pressed={selected}
      aria-disabled={disabled}
      onClick={onClick}
    >
      {children}
    </button>
  )
}

/** Fades its children out and in, half a second each. They stand still for customers who want less movement. */
export function Blink({ look, children }: { look: BoxLook; children?: ReactNode }) {
  return <div className={`${look} price-blink`}>{children}</div>
}

function chevronPicture(color: string, path: string, opacities: readonly number[]): string {
  const strokes = opacities
    .map((opacity, place) => `<path d="${path}" transform="translate(0 ${place * 4})" opacity="${opacity}"/>`)
    .join('')
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="8" height="13" fill="none" stroke="${color}" stroke-linecap="round">${strokes}</svg>`
  return `url("data:image/svg+xml,${encodeURIComponent(picture)}")`
}

// Drawn once: React finds the same element again and leaves it alone, and the browser keeps one picture for all.
let drawings: { up: ReactNode; down: ReactNode } | undefined

/** Three chevrons beside a price that has moved, solid where it came from and fainter on the way. */
export function chevrons(isUp: boolean): ReactNode {
  if (!drawings) {
    const { selectionButtonTriangleUp: rise, selectionButtonTriangleDown: fall } = desiredSkinTheme
    sheet.textContent += `
.price-up{background-image:${chevronPicture(rise, 'M1 4l3-3 3 3', [0.25, 0.5, 1])}}
.price-down{background-image:${chevronPicture(fall, 'M1 1l3 3 3-3', [1, 0.5, 0.25])}}`
    drawings = {
      up: <i className="price-move price-blink price-up" />,
      down: <i className="price-move price-blink price-down" />,
    }
  }
  return isUp ? drawings.up : drawings.down
}
