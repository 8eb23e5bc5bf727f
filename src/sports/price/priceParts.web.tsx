import { use, type CSSProperties, type MouseEvent as ReactMouseEvent, type ReactNode } from 'react'
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { PageContext } from '@/ui/binding/PageContext'
import { isStrayPress } from '@/ui/controls/isStrayPress'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { chevronImage, fadeRules, startFading } from './browserFade'
import type { PriceButtonProps, WordsProps } from './pricePartProps'
import { textStyle, viewStyle } from './stateStyles'

// Prices use plain DOM elements: at thousands of changes a second, views with gesture handling and style resolution are
// too slow. A look is a list of class names.

export type BoxLook = string
export type TextLook = string
export type ButtonLook = string

/** Calling react-native-web's StyleSheet as a function turns styles into class names. */
const classNames = (...styles: (ViewStyle | TextStyle)[]): string =>
  (StyleSheet as unknown as (styles: unknown) => [string, unknown])(styles)[0]

export const boxLook = (...parts: ThemedStyleProp[]): BoxLook => `price-box ${classNames(viewStyle(...parts))}`
export const textLook = (...parts: ThemedStyleProp[]): TextLook => `price-text ${classNames(textStyle(...parts))}`
export const buttonLook = (...parts: ThemedStyleProp[]): ButtonLook =>
  `price-box price-button ${classNames(viewStyle(...parts))}`

const rules = `
.price-box{display:flex;flex-direction:column;box-sizing:border-box;min-width:0;margin:0;padding:0;border:0 solid}
.price-text{display:block;overflow:hidden;text-overflow:ellipsis;white-space:nowrap}
.price-button{position:relative;contain:layout style;font:inherit;cursor:pointer;-webkit-tap-highlight-color:transparent;user-select:none}
.price-button:active{opacity:.9}
.price-button[aria-disabled=true]{cursor:default;opacity:1}
.price-move{position:absolute;right:0;top:0;bottom:0;width:8px}
${fadeRules}
`

/** These single-rule classes precede those that React Native inserts later, so the later ones win. */
const sheet = document.createElement('style')
sheet.textContent = rules
document.head.prepend(sheet)

startFading()

const beyondEdge = 5

/** The price that a click just above or below it is meant for, giving each a 44-point touch target. */
function priceBeside({ target, clientX, clientY }: MouseEvent): HTMLElement | undefined {
  if (!(target instanceof Element) || target.closest('.price-button')) return undefined
  for (const distance of [-beyondEdge, beyondEdge]) {
    const price = document.elementFromPoint(clientX, clientY + distance)?.closest<HTMLElement>('.price-button')
    // Another control in between keeps its click; the enclosing row does not.
    if (price && (target.closest('a,button,[role=button],[role=link]')?.contains(price) ?? true)) return price
  }
  return undefined
}

// One listener per page: a larger hit area element for each price would slow down scrolling.
document.addEventListener(
  'click',
  (event) => {
    const price = event.isTrusted ? priceBeside(event) : undefined
    if (!price) return
    event.stopPropagation()
    event.preventDefault()
    // A click by script has no place of its own.
    const press = { currentTarget: price, timeStamp: event.timeStamp, nativeEvent: event }
    if (!isStrayPress(press as never)) price.click()
  },
  true,
)

export function Box({ look, children }: { look: BoxLook; children?: ReactNode }) {
  return <div className={look}>{children}</div>
}

const severalLines: CSSProperties = { display: '-webkit-box', WebkitBoxOrient: 'vertical', whiteSpace: 'normal' }
const clamps = new Map<number, CSSProperties | undefined>([[1, undefined]])

function clampOf(lines: number): CSSProperties | undefined {
  if (!clamps.has(lines)) clamps.set(lines, { ...severalLines, WebkitLineClamp: lines || 'none' })
  return clamps.get(lines)
}

/** The trailing blank is not drawn. It keeps the words apart from the figures after them in the page's text. */
export function Words({ look, lines = 1, children = '' }: WordsProps<TextLook>) {
  return (
    <span className={look} style={clampOf(lines)}>
      {`${children} `}
    </span>
  )
}

const uncut: CSSProperties = { overflow: 'visible' }

/** A price or a line. Never clipped: they are short, and many clipped texts slow down scrolling. */
export function Figures({ look, children }: { look: TextLook; children: ReactNode }) {
  return (
    <span className={look} style={uncut}>
      {children}
    </span>
  )
}

export function PriceButton({ look, label, selected, disabled, onPress, children }: PriceButtonProps<ButtonLook>) {
  // The browser must not swallow a click on a suspended price: it has to be stopped from opening the event.
  const onClick = (event: ReactMouseEvent) => {
    event.stopPropagation()
    if (!disabled && !isStrayPress(event as never)) onPress()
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

/** `price-mark` elements keep the fading going. On a hidden page, marks stay until the customer returns. */
function Mark({ look, children }: { look: string; children?: ReactNode }) {
  return <div className={use(PageContext) ? `${look} price-mark` : look}>{children}</div>
}

/** Fades its children out and in, half a second each. Static with reduced motion. */
export function Blink({ look, children }: { look: BoxLook; children?: ReactNode }) {
  return <Mark look={`${look} price-blink`}>{children}</Mark>
}

// Created once: React skips an identical element, and the browser shares one image.
let drawings: { up: ReactNode; down: ReactNode } | undefined

/** Three chevrons next to a moved price, fading in the direction of the move. */
export function chevrons(isUp: boolean): ReactNode {
  if (!drawings) {
    const { selectionButtonTriangleUp: rise, selectionButtonTriangleDown: fall } = desiredSkinTheme
    sheet.textContent += `
.price-up{background:${chevronImage(rise, true)}}
.price-down{background:${chevronImage(fall, false)}}`
    drawings = {
      up: <Mark look="price-move price-up" />,
      down: <Mark look="price-move price-down" />,
    }
  }
  return isUp ? drawings.up : drawings.down
}
