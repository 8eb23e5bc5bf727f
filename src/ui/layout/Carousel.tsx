import { Children, use, useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react'
import {
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewInstance,
  type StyleProp,
  type ViewStyle,
} from 'react-native'
import { Globals } from '@/base/Globals'
import { followScreenReader } from '@/platform/screenReader'
import { PageContext } from '@/ui/binding/PageContext'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
import { outOfReach } from './outOfReach'
import { Strip } from './Strip'

interface CarouselProps {
  children: ReactNode
  /** Advances automatically, with a button that pauses it. Still while in use, for screen readers and reduced motion. */
  autoplay?: boolean
  autoplayInterval?: number
  /** Loops from the last page to the first. */
  infinite?: boolean
  /** Narrower than the carousel, so that the next page peeks in. */
  pageWidth?: number
  dots?: boolean
  afterChange?: (index: number) => void
  style?: StyleProp<ViewStyle>
}

/** With the gap above them. */
export const dotsHeight = 21

/** Browsers don't report the end of a scroll. */
const restAfter = 120

/** A horizontal pager. */
export function Carousel({ dots = true, pageWidth, afterChange, style, ...props }: CarouselProps) {
  const pages = Children.toArray(props.children)
  const count = pages.length
  const endless = Boolean(props.infinite) && count > 1
  const [fullWidth, setWidth] = useState(0)
  const width = fullWidth && (pageWidth ?? fullWidth)
  const [index, setIndex] = useState(0)
  const scroll = useRef<ScrollViewInstance>(null)
  const held = useRef(false)
  const isUnderMouse = useRef(false)
  // A phone cancels the touch as soon as it becomes a drag, so `held` does not cover that.
  const dragged = useRef(false)
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined)
  const [isPaused, setIsPaused] = useState(false)
  const [hasScreenReader, setHasScreenReader] = useState(false)
  useEffect(() => followScreenReader(setHasScreenReader), [])
  const isStill = useReducedMotion() || hasScreenReader

  // An infinite carousel copies its last page before the first and its first after the last (with the one that
  // peeks in), and jumps invisibly between copy and original.
  const before = endless ? 1 : 0
  const place = (page: number, animated: boolean) => scroll.current?.scrollTo({ x: (page + before) * width, animated })

  const settle = (x: number) => {
    if (!width || dragged.current) return
    const page = Math.round(x / width) - before
    const shown = (page + count) % count
    if (shown !== page) place(shown, false)
    if (shown === index) return
    setIndex(shown)
    afterChange?.(shown)
  }
  const settleSoon = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = nativeEvent.contentOffset
    clearTimeout(rest.current)
    rest.current = setTimeout(() => settle(x), restAfter)
  }
  const turn = useEffectEvent(() => {
    if (held.current || dragged.current || isUnderMouse.current) return
    if (endless || index < count - 1) place(index + 1, true)
    else place(0, true)
  })
  const showFirst = useEffectEvent(() => place(index, false))

  useEffect(() => {
    if (width) showFirst()
  }, [width])
  const canTurn = Boolean(props.autoplay) && !isStill && count > 1
  // A hidden page stays as it was left.
  const turning = use(PageContext) && canTurn && width > 0 && !isPaused
  useEffect(() => {
    if (!turning) return
    const timer = setInterval(() => turn(), props.autoplayInterval ?? 3000)
    return () => clearInterval(timer)
  }, [turning, props.autoplayInterval])
  useEffect(() => () => clearTimeout(rest.current), [])

  const strip = endless ? [pages[count - 1], ...pages, ...pages.slice(0, pageWidth ? 2 : 1)] : pages
  return (
    <View
      style={style}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onFocus={() => (held.current = true)}
      onBlur={() => (held.current = false)}
      onPointerEnter={() => (isUnderMouse.current = true)}
      onPointerLeave={() => (isUnderMouse.current = false)}
    >
      <Strip
        ref={scroll}
        pagingEnabled
        snapToInterval={pageWidth}
        disableIntervalMomentum
        decelerationRate={pageWidth ? 'fast' : 'normal'}
        scrollEventThrottle={32}
        onTouchStart={() => (held.current = true)}
        onTouchEnd={() => (held.current = false)}
        onTouchCancel={() => (held.current = false)}
        onScrollBeginDrag={() => (dragged.current = true)}
        onScrollEndDrag={(event) => {
          dragged.current = false
          settleSoon(event)
        }}
        onScroll={settleSoon}
      >
        {strip.map((page, position) => (
          <View key={position} {...(!pages[position - before] && outOfReach)} style={{ width }}>
            {(width > 0 || position - before === index) && page}
          </View>
        ))}
      </Strip>
      {dots && count > 1 && (
        <ThemedView style={styles.dots}>
          {pages.map((_, position) => (
            <ThemedView key={position} style={[styles.dot, position === index && styles.activeDot]} />
          ))}
        </ThemedView>
      )}
      {canTurn && (
        <ThemedButton
          accessibilityLabel={Globals.translate(isPaused ? 'carousel.play' : 'carousel.pause')}
          hitSlop={12}
          onPress={() => setIsPaused(!isPaused)}
          style={styles.pause}
        >
          <ThemedEntypoIcon filled name={isPaused ? 'play' : 'pause'} size={16} style={styles.pauseIcon} />
        </ThemedButton>
      )}
    </View>
  )
}

const styles = createStyle({
  // As high as the pause button, which stands in the same line: lists cut off what goes beyond a row.
  dots: {
    marginTop: 1,
    height: dotsHeight - 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '@grey' },
  activeDot: { width: 18, backgroundColor: '@bc1' },
  pause: {
    position: 'absolute',
    right: 8,
    bottom: 0,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Seen on the dark pages and in the light casino.
  pauseIcon: { color: '@dark7' },
})
