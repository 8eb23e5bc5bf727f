/*
 * Draws promotion pictures in an endless carousel, with a row of dots of its own in place of the
 * carousel's. The position handed to `afterChange` is kept in state and picks the dot to enlarge.
 * Slides and dots come from the same list in the same order, which is what makes that position fit
 * both.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useWindowDimensions } from 'react-native'
import { columnOf } from '@/platform/column'
import { Carousel } from '@/ui/layout/Carousel'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { turnTime, type CarouselWidgetPM } from './CarouselWidgetPM'
import { PromotionWidgetView } from './PromotionWidgetView'

/** A looping carousel of promotions, with the next one partly visible. */
export const CarouselWidgetV2 = observer(function CarouselWidgetV2({ pm }: { pm: CarouselWidgetPM }) {
  const { promotions } = pm
  // The parent keys this component by `carouselKey`, so a change there starts it again at 0.
  const [activeCarouselItem, setActiveCarouselItem] = useState(0)
  const column = columnOf(useWindowDimensions().width)
  // The variable is the percentage taken off: 20 on a column of 400 gives 320. The picture's own
  // width is worked out separately in `PromotionWidgetView`.
  const width = column - (column * Variables.CarouselWidgetV2.carouselItemWidth) / 100
  return (
    <ThemedView style={styles.carousel}>
      <Carousel
        autoplay
        autoplayInterval={turnTime}
        infinite
        dots={false}
        pageWidth={width}
        afterChange={setActiveCarouselItem}
      >
        {promotions.map((widget) => (
          <PromotionWidgetView key={widget.promotion.id} widget={widget} inCarousel noTexts />
        ))}
      </Carousel>
      <ThemedView style={styles.dots}>
        {promotions.map(({ promotion }, position) => (
          <ThemedView key={promotion.id} style={[styles.dot, position === activeCarouselItem && styles.activeDot]} />
        ))}
      </ThemedView>
    </ThemedView>
  )
})

/**
 * `activeDot` comes later in the style array and so overrides size and colour. Each radius is half
 * the size, which keeps the dots round.
 */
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
