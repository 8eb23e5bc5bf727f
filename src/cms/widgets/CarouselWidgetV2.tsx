/*
 * Slides move by the customer's swipe or by a timer, and both meet in the scroll position. Scroll
 * events turn the offset into a slide index in the presentation model, the dots are drawn from
 * that index, and the timer computes its next target from it. The timer only scrolls and never
 * sets the index itself.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useEffectEvent, useRef } from 'react'
import { useWindowDimensions, type ScrollViewInstance } from 'react-native'
import { columnOf } from '@/platform/column'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { turnTime, type CarouselWidgetPM } from './CarouselWidgetPM'
import { PromotionWidgetView } from './PromotionWidgetView'

/** A horizontal list of promotions, with the next one partly visible. */
export const CarouselWidgetV2 = observer(function CarouselWidgetV2({ pm }: { pm: CarouselWidgetPM }) {
  const { promotions, activeCarouselItem } = pm
  const column = columnOf(useWindowDimensions().width)
  // The variable is the percentage left free for the next slide: at 20, a column of 400 gives
  // slides of 320.
  const width = column - (column * Variables.CarouselWidgetV2.carouselItemWidth) / 100
  const scroll = useRef<ScrollViewInstance>(null)
  // With fewer than two slides no timer starts, so the modulo below never divides by zero.
  const isStill = useReducedMotion() || promotions.length < 2

  // An effect event sees the latest index and width, so the interval need not restart on every
  // slide. With three slides, index 2 wraps to 0.
  const turn = useEffectEvent(() =>
    scroll.current?.scrollTo({ x: ((activeCarouselItem + 1) % promotions.length) * width, animated: true }),
  )
  useEffect(() => {
    if (isStill) return undefined
    const timer = setInterval(() => turn(), turnTime)
    return () => clearInterval(timer)
  }, [isStill])

  // Rounding switches the dot halfway: at width 320, offset 170 gives 1. The empty view after the
  // slides lets the last one snap to the left edge too.
  return (
    <ThemedView style={styles.carousel}>
      <Strip
        ref={scroll}
        snapToInterval={width}
        decelerationRate="fast"
        scrollEventThrottle={100}
        onScroll={({ nativeEvent: { contentOffset } }) => pm.setActiveCarouselItem(Math.round(contentOffset.x / width))}
      >
        {promotions.map((widget) => (
          <ThemedView key={widget.promotion.id} style={{ width }}>
            <PromotionWidgetView widget={widget} inCarousel noTexts />
          </ThemedView>
        ))}
        <ThemedView style={{ width: column - width }} />
      </Strip>
      <ThemedView style={styles.dots}>
        {promotions.map(({ promotion }, position) => (
          <ThemedView key={promotion.id} style={[styles.dot, position === activeCarouselItem && styles.activeDot]} />
        ))}
      </ThemedView>
    </ThemedView>
  )
})

const styles = createStyle({
  carousel: {
    paddingTop: '@promotionViewPaddingTop',
    paddingBottom: '@promotionViewPaddingBottom',
    backgroundColor: '@promotionsContainerBackground',
  },
  dots: { paddingVertical: 15, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '@carouselDotColor' },
  activeDot: { width: 16, height: 16, borderRadius: 8, backgroundColor: '@carouselActiveDotColor' },
})
