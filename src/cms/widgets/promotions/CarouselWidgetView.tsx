import { View } from 'react-native'
import { Globals } from '@/base/Globals'
import { casinoSearchAllBar } from '@/cms/widgets/casinoSlots'
import type { Renderer } from '@/cms/widgets/widgetRenderer'
import type { CarouselWidget } from '@/core'
import { row } from '@/sports/lists/ListRow'
import { presenter } from '@/ui/binding/presenter'
import { Carousel } from '@/ui/layout/Carousel'
import { lazyView } from '@/ui/lazy/lazyView'
import { CarouselWidgetPM, shownPromotions, turnTime } from './CarouselWidgetPM'
import { PromotionWidgetView } from './PromotionWidgetView'

const CarouselWidgetV2 = lazyView(async () => (await import('./CarouselWidgetV2')).CarouselWidgetV2, {
  // Keeps the space that the page has reserved.
  loading: <View style={{ height: 160 }} />,
})
let isV2: boolean | undefined

/** An auto-advancing carousel. It restarts when the promotions change. */
const CarouselWidgetView = presenter<{ widget: CarouselWidget }, CarouselWidgetPM>(
  CarouselWidgetPM,
  function CarouselWidgetView({ pm }) {
    // Read once per process.
    isV2 ??= Boolean(Globals.Features('promotions.carouselComponentV2'))
    const { promotions, carouselKey } = pm
    if (!promotions.length) return null
    if (isV2) return <CarouselWidgetV2 key={carouselKey} pm={pm} />
    const SearchAllBar = pm.searchAllEnabled && casinoSearchAllBar()
    return (
      <>
        {SearchAllBar && <SearchAllBar />}
        <Carousel
          key={carouselKey}
          autoplay
          autoplayInterval={turnTime}
          infinite={promotions.length > 1}
          dots={Boolean(Globals.Features('promotions.carousel.showDots'))}
        >
          {promotions.map((widget) => (
            <PromotionWidgetView key={widget.promotion.id} widget={widget} noTexts />
          ))}
        </Carousel>
      </>
    )
  },
)

/** An empty carousel stays mounted: its timer notices a promotion that starts later. */
export const carouselRows: Renderer<'carousel'> = (key, { widget }) => [
  shownPromotions(widget).length
    ? row(key, CarouselWidgetView, { widget })
    : row(`${key} empty`, CarouselWidgetView, { widget }, { height: 0 }),
]
