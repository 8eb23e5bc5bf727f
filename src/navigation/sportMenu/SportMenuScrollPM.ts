/*
 * Holds a strip's measured widths and scroll position, and derives from them the edge shadows and
 * the scroll to the wanted entry. The two widths arrive in separate calls and in either order, so
 * each of them retries the scroll, which does nothing until both are known. Scroll events only
 * record values and never cause a scroll.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import type { LayoutRectangle, NativeScrollEvent, NativeSyntheticEvent } from 'react-native'

/**
 * Content hidden by no more than this many points casts no shadow.
 */
const shadowDistance = 20

interface ScrollTarget {
  scrollTo(to: { x: number; animated: boolean }): void
}

export interface SportMenuScrollProps {
  /** Index of the entry to scroll into view; -1 for none. */
  scrollToNumber: number
  /**
   * Divides the content width into average entry widths, so it has to count the same entries that
   * scrollToNumber indexes.
   */
  elementsLength: number
}

/** Scroll state of a strip wider than the window, in points. */
export class SportMenuScrollPM {
  contentWidth = 0
  layoutWidth = 0
  scrollPosition = 0
  private view: ScrollTarget | null = null

  constructor(public props: SportMenuScrollProps) {
    // `view` is left out of observation because nothing is rendered from it. Bound methods can be
    // passed directly as handlers and as a ref.
    makeAutoObservable<this, 'view'>(this, { props: observableRef, view: false }, { autoBind: true })
  }

  get leftShadow(): boolean {
    return this.scrollPosition > shadowDistance
  }

  get rightShadow(): boolean {
    return this.scrollPosition < this.contentWidth - (this.layoutWidth + shadowDistance)
  }

  setRef(view: ScrollTarget | null): void {
    this.view = view
  }

  update(props: SportMenuScrollProps): void {
    // Read before the props are replaced, or the comparison would find no change.
    const { scrollToNumber } = this.props
    this.props = props
    if (props.scrollToNumber !== scrollToNumber) this.scrollToEntry()
  }

  measureView({ width }: Pick<LayoutRectangle, 'width'>): void {
    this.layoutWidth = width
    this.scrollToEntry()
  }

  updateContentSize(width: number): void {
    this.contentWidth = width
    this.scrollToEntry()
  }

  updateScrollValues({ nativeEvent }: Pick<NativeSyntheticEvent<NativeScrollEvent>, 'nativeEvent'>): void {
    this.layoutWidth = nativeEvent.layoutMeasurement.width
    this.contentWidth = nativeEvent.contentSize.width
    this.scrollPosition = nativeEvent.contentOffset.x
  }

  scrollLeftOnPress(): void {
    this.scrollTo(this.scrollPosition - this.layoutWidth / 2, true)
  }

  scrollRightOnPress(): void {
    this.scrollTo(this.scrollPosition + this.layoutWidth / 2, true)
  }

  /** Does not scroll while any part of the entry is visible, so that pressing one never moves the strip. */
  private scrollToEntry(): void {
    const { scrollToNumber, elementsLength } = this.props
    // Entry 0 is treated like -1, with no scroll. The zero checks also keep the division below
    // from running before the strip is measured.
    if (scrollToNumber < 1 || !elementsLength || !this.contentWidth || !this.layoutWidth) return
    const width = this.contentWidth / elementsLength
    const start = width * scrollToNumber
    // Overlap by any amount counts: with a width of 65 and a view from 0 to 390, entry 5 (325 to
    // 390) is seen, entry 6 (from 390) is not.
    const isSeen = start + width > this.scrollPosition && start < this.scrollPosition + this.layoutWidth
    if (!isSeen) this.scrollTo(start - this.layoutWidth / 2)
  }

  private scrollTo(x: number, animated = false): void {
    // Half a view back from near the start would be negative, so it stops at 0.
    this.view?.scrollTo({ x: Math.max(x, 0), animated })
  }
}
