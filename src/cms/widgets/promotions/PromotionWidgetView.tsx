/*
 * Shows one promotion as a pressable picture, with optional texts, a second press area and
 * buttons. The model measures the picture and reports its ratio; until then a skeleton stands in
 * its place. The first link belongs to the picture, the second to an overlay on its lower part or
 * to the buttons. Carousels mount the view directly with `noTexts`, while `promotionRows` gives it
 * a row of its own.
 */
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import { columnOf } from '@/platform/column'
import { presenter } from '@/ui/binding/presenter'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { isHidden, PromotionWidgetPM, usualRatio } from './PromotionWidgetPM'

/**
 * Imported only when a promotion first needs it; the placeholder holds the space meanwhile.
 */
const PromotionButtons = lazyView(async () => (await import('./PromotionButtons')).PromotionButtons, {
  loading: placeholder(60),
})

/** Leaves room for the carousel's next slide to peek in. */
const narrower = (width: number) => width - (width * 0.2 + 20)

/** One promotion: a pressable image, plus texts and buttons where they fit. */
export const PromotionWidgetView = presenter(
  PromotionWidgetPM,
  function PromotionWidgetView({ pm, noTexts, inCarousel }) {
    const column = columnOf(useWindowDimensions().width)
    // Has to stay below the hook above, since React needs the same hooks on every render.
    if (isHidden(pm.props.widget)) return null
    const { ratio, isVertical, buttonLink, button2Link, data } = pm
    const { title, promoDetails, buttonText, button2Text = '' } = data
    // In a carousel, a column of 400 gives 300: a fifth and another 20 are taken off.
    const width = inCarousel ? narrower(column) : column
    // A ratio of 0 means not measured yet, and the usual one reserves the space: a width of 400
    // gives a height of 160. The layout shifts later only if the picture's real ratio differs.
    const size = { width, height: Math.round(width / (ratio || usualRatio)) }
    return (
      <ThemedView>
        <ThemedButton
          accessibilityLabel={title || promoDetails || buttonText}
          activeOpacity={0.8}
          style={!noTexts && styles.offer}
          onPress={() => pm.onClick(buttonLink)}
        >
          {ratio ? (
            <ThemedImage source={{ uri: pm.imageUrl }} style={[styles.image, size]} />
          ) : (
            <ThemedView style={[size, styles.place]}>
              <Skeleton style={styles.skeleton} />
            </ThemedView>
          )}
          {!noTexts && title ? <ThemedText style={styles.title}>{title}</ThemedText> : null}
          {!noTexts && promoDetails ? <ThemedText style={styles.details}>{promoDetails}</ThemedText> : null}
        </ThemedButton>
        {Boolean(Globals.Features('promotions.secondLinkOnOverlay')) && !isVertical && button2Link !== '' && (
          <ThemedButton
            accessibilityLabel={button2Text}
            style={[styles.overlay, { top: size.height * 0.7, height: size.height * 0.3 }]}
            onPress={() => pm.onClick(button2Link)}
          />
        )}
        {pm.buttonsEnabled && <PromotionButtons pm={pm} />}
      </ThemedView>
    )
  },
)

export const promotionRows = oneRow(PromotionWidgetView, ({ widget }) => !isHidden(widget))

/**
 * `overlay` is placed against the outer view, where the picture comes first, so offsets taken from
 * the picture's height fit it. At a height of 160 it covers 112 to 160 and takes the presses there
 * from the picture's button.
 */
const styles = createStyle({
  offer: { marginBottom: 16 },
  place: { paddingHorizontal: 8, paddingTop: 8 },
  skeleton: { flex: 1 },
  image: { resizeMode: 'contain' },
  overlay: { position: 'absolute', left: 0, right: 0 },
  title: { marginTop: 10, marginHorizontal: 16, fontSize: 20, lineHeight: 26, fontWeight: '700', color: '@white' },
  details: { marginTop: 4, marginHorizontal: 16, fontSize: 16, lineHeight: 22, color: '@light2' },
})
