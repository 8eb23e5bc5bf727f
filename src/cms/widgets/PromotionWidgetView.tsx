/*
 * Draws a promotion from its presentation model, which resolves the links, measures the picture
 * and decides whether anything may be shown. Until the picture's ratio is known, a skeleton stands
 * in its place. All presses go through the model's onClick, which either adds the promotion's
 * selections to the betslip or follows the link of the pressed part.
 */
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { columnOf } from '@/platform/column'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { PromotionWidgetPM, type PromotionProps } from './PromotionWidgetPM'

/** Leaves room for the carousel's next slide to peek in. */
const narrower = (width: number) => width - (width * 0.2 + 20)

/** One promotion: a pressable image, plus texts and buttons where they fit. */
export const PromotionWidgetView = presenter<PromotionProps, PromotionWidgetPM>(
  PromotionWidgetPM,
  function PromotionWidgetView({ pm, noTexts, inCarousel }) {
    // This hook must stay above the early return, because hooks have to run in the same order on
    // every render, hidden or not.
    const column = columnOf(useWindowDimensions().width)
    // Covers promotions that are not loaded yet as well as those whose links lead to a hidden
    // casino.
    if (pm.isHidden) return null
    const { ratio, isVertical, buttonLink, button2Link, data } = pm
    const { title, promoDetails, buttonText = '', button2Text = '' } = data
    // In a carousel, a column of 400 gives 400 - (80 + 20) = 300.
    const width = inCarousel ? narrower(column) : column
    // A ratio of 0 means not known yet and counts as 2.5, so a width of 300 reserves a height of
    // 120. A measured ratio of 2 then makes it 150.
    const size = { width, height: Math.round(width / (ratio || 2.5)) }
    const button = [
      styles.button,
      isVertical && { width: '80%' as const, marginTop: Variables.PromotionWidget.promoButtonVertical },
    ]
    // The second link's overlay covers the lowest 30 percent of the picture: at height 120 it
    // starts at 84 and is 36 high. It comes after the picture in order to lie above it, and as the
    // inner button it takes the press instead of the outer one. Hiding the texts doesn't hide the
    // buttons. That row appears if at least one link exists, so each button still checks its own.
    return (
      <ThemedButton
        accessibilityLabel={title}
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
        {Boolean(Globals.Features('promotions.secondLinkOnOverlay')) && !isVertical && button2Link !== '' && (
          <ThemedButton
            accessibilityLabel={button2Text}
            style={[styles.overlay, { top: size.height * 0.7, height: size.height * 0.3 }]}
            onPress={() => pm.onClick(button2Link)}
          />
        )}
        {!noTexts && title ? <ThemedText style={styles.title}>{title}</ThemedText> : null}
        {!noTexts && promoDetails ? <ThemedText style={styles.details}>{promoDetails}</ThemedText> : null}
        {pm.buttonsEnabled && (
          <ThemedView style={isVertical ? styles.column : styles.buttons}>
            {buttonLink !== '' && <Button label={buttonText} style={button} onPress={() => pm.onClick(buttonLink)} />}
            {button2Link !== '' && (
              <Button kind="second" label={button2Text} style={button} onPress={() => pm.onClick(button2Link)} />
            )}
          </ThemedView>
        )}
      </ThemedButton>
    )
  },
)

const styles = createStyle({
  offer: { marginBottom: 16 },
  place: { paddingHorizontal: 8, paddingTop: 8 },
  skeleton: { flex: 1 },
  image: { resizeMode: 'contain' },
  overlay: { position: 'absolute', left: 0, right: 0 },
  title: { marginTop: 10, marginHorizontal: 16, fontSize: 20, lineHeight: 26, fontWeight: '700', color: '@white' },
  details: { marginTop: 4, marginHorizontal: 16, fontSize: 16, lineHeight: 22, color: '@light2' },
  buttons: { marginTop: 10, marginHorizontal: 16, flexDirection: 'row', gap: 8 },
  column: { alignItems: 'center' },
  button: { minHeight: 36, paddingHorizontal: 16, borderRadius: 18 },
})
