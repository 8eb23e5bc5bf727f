import { makeAutoObservable, observableRef } from 'mobx'
import type { ReactElement } from 'react'
import { Dimensions, type HostInstance, type LayoutChangeEvent } from 'react-native'
import type { SelectorEntry } from '@/casino/casinoStore'
import { columnOf } from '@/platform/column'
import { device } from '@/platform/device'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'

export interface SelectorDropdownProps {
  data: readonly SelectorEntry[]
  onSelect: (entry: SelectorEntry) => void
  /** The button's text, or the key of its translation. It does not follow the choice. */
  placeHolder?: string
  displayPlaceHolder?: boolean
  customPlaceHolder?: ReactElement
  textStyle?: ThemedStyleProp
  displayButtonIcon?: boolean
  customIcon?: ReactElement
  iconStyle?: ThemedStyleProp
  iconPosition?: 'left' | 'right'
  /** False places the list beside the button. */
  centered?: boolean
  /** The edge of the button that the list lines up with. */
  dropdownAlignment?: 'left' | 'right'
  selectorGap?: number
  dropdownMaxHeight?: number
  dropdownBorderRadius?: number
  displayDivider?: boolean
  customDivider?: ReactElement
  dividerStyle?: ThemedStyleProp
  customRow?: ReactElement
  rowTextStyle?: ThemedStyleProp
  highlightSelectedItem?: boolean
  /** The entry's value to mark, where the caller keeps the choice. By default it is the last one chosen here. */
  value?: string
}

/** The button on the screen. */
interface Frame {
  pageX: number
  pageY: number
  width: number
  height: number
}

export class SelectorDropdownPM {
  isDropdownOpen = false
  value = ''
  /** `x` is the distance from the side that the list lines up with. Unknown until the list is laid out. */
  dropdownPosition: { x: number; y: number } | undefined = undefined
  readonly containerRef: { current: HostInstance | null } = { current: null }
  readonly notchHeight = device.hasNotch ? 50 : 0

  constructor(public props: SelectorDropdownProps) {
    makeAutoObservable(
      this,
      { props: observableRef, dropdownPosition: observableRef, containerRef: false },
      { autoBind: true },
    )
  }

  update(props: SelectorDropdownProps): void {
    this.props = props
  }

  get dropdownMaxHeight(): number {
    const { dropdownMaxHeight = Variables.SelectorDropdown.dropdown.maxHeight } = this.props
    return Number(dropdownMaxHeight ?? 0.6 * device.window.height)
  }

  /** Within the window, whose top edge can be above the modal's. */
  get positionStyle() {
    if (!this.dropdownPosition) return { opacity: 0 }
    const { x, y: top } = this.dropdownPosition
    return this.props.dropdownAlignment === 'right' ? { top, right: x } : { top, left: x }
  }

  isCurrentlySelected({ value }: SelectorEntry): boolean {
    const { highlightSelectedItem = false, value: selected = this.value } = this.props
    return highlightSelectedItem && value.toUpperCase() === selected.toUpperCase()
  }

  toggleDropdown(): void {
    this.isDropdownOpen = !this.isDropdownOpen
  }

  onItemPress(entry: SelectorEntry): void {
    this.props.onSelect(entry)
    this.value = entry.value
    this.isDropdownOpen = false
  }

  onDropdownLayout({ nativeEvent }: LayoutChangeEvent): void {
    this.containerRef.current?.measure((_x, _y, width, height, pageX, pageY) =>
      this.calculatePosition(nativeEvent.layout.height, { pageX, pageY, width, height }),
    )
  }

  /** Below the button if it fits, else above it, else at the top of the screen. */
  calculatePosition(
    listHeight: number,
    { pageX, pageY, width, height }: Frame,
    window = Dimensions.get('window'),
  ): void {
    const gap = this.props.selectorGap || 10
    // The list is placed within the app's column, which a wide window centres.
    const margin = (window.width - columnOf(window.width)) / 2
    const x = (this.props.dropdownAlignment === 'right' ? window.width - pageX - width : pageX) - margin
    const [below, above] = [pageY + height + gap, pageY - gap - listHeight]
    this.dropdownPosition = { x, y: below + listHeight < window.height ? below : Math.max(above, this.notchHeight) }
  }
}
