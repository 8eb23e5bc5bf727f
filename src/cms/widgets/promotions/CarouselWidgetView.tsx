import { View } from 'react-native'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { casinoSearchAllBar } from '@/cms/widgets/casinoSlots'
import { WIDGET_TYPES } from '@/cms/widgets/WIDGET_TYPES'
import type { Renderer } from '@/cms/widgets/widgetRenderer'
import type { CarouselWidget, CmsWidgetModel } from '@/core'
import { row, type ListRow } from '@/sports/lists/ListRow'
import { presenter } from '@/ui/binding/presenter'
import { Carousel, dotsHeight } from '@/ui/layout/Carousel'
import { lazyView } from '@/ui/lazy/lazyView'
import { CarouselWidgetPM, shownPromotions, turnTime } from './CarouselWidgetPM'
import { usualRatio } from './PromotionWidgetPM'
import { PromotionWidgetView } from './PromotionWidgetView'

const CarouselWidgetV2 = lazyView(async () => (await import('./CarouselWidgetV2')).CarouselWidgetV2, {
  // Keeps the space that the page has reserved.
  loading: <View style={{ height: 160 }} />,
})
let readV2: boolean | undefined
/** Read once per process. */
const isV2 = () => (readV2 ??= Boolean(Globals.Features('promotions.carouselComponentV2')))

/** To reserve while it loads: the server's estimate does not know how wide the pictures are. */
export const carouselHeight = ({ props, estimatedHeight }: CarouselWidget, width: number): number =>
  isV2() ? estimatedHeight : Math.round(width / usualRatio) + (props.promotions?.length === 1 ? 0 : dotsHeight)

/** An auto-advancing carousel. It restarts when the promotions change. */
const CarouselWidgetView = presenter(CarouselWidgetPM, function CarouselWidgetView({ pm }) {
  const { promotions, carouselKey } = pm
  if (!promotions.length) return null
  if (isV2()) return <CarouselWidgetV2 key={carouselKey} pm={pm} />
  return (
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
  )
})

/** The casino's search stands above its carousel, and doesn't wait for it. */
export function searchRows(key: string, { type, route }: CmsWidgetModel): ListRow[] {
  // The widget's own route too: pages beneath the casino stay mounted.
  const isCasino = type === WIDGET_TYPES.CAROUSEL && routeSection.isCasino && /casino/i.test(route)
  const Bar = isCasino && !isV2() && Globals.Features('casino.searchAllEnabled') && casinoSearchAllBar()
  return Bar ? [row(`${key} search`, Bar, {})] : []
}

/** An empty carousel stays mounted: its timer notices a promotion that starts later. */
export const carouselRows: Renderer<'carousel'> = (key, { widget }) =>
  shownPromotions(widget).length
    ? [...searchRows(key, widget), row(key, CarouselWidgetView, { widget })]
    : [row(`${key} empty`, CarouselWidgetView, { widget }, { height: 0 })]
