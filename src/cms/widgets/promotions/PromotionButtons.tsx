/*
 * Draws up to two link buttons for a promotion, in a wrapping row or, in the vertical layout,
 * centred in a column. Both hand their link back to the model's `onClick`, which adds selections
 * to the slip if the promotion is of that type and follows the link otherwise.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import type { PromotionWidgetPM } from './PromotionWidgetPM'

/** A promotion's links: the first filled, the second outlined. */
export const PromotionButtons = observer(function PromotionButtons({ pm }: { pm: PromotionWidgetPM }) {
  // Use these links and not the ones in `pm.data`: for a logged-in customer a registration link
  // has become `/home` here. An empty link leaves its button out.
  const { isVertical, buttonLink, button2Link } = pm
  const { buttonText = '', button2Text = '', buttonType } = pm.data
  // Any other type gets the brand's colour.
  const isInverted = isVertical || buttonType === 'primaryInverted'
  // Shared by both buttons. When inverted, both get the white border, but only the first gets the
  // white fill.
  const button = [
    styles.button,
    isInverted && styles.inverted,
    isVertical && { width: '80%' as const, marginTop: Variables.PromotionWidget.promoButtonVertical },
  ]
  return (
    <ThemedView style={isVertical ? styles.column : styles.row}>
      {buttonLink !== '' && (
        <Button
          label={buttonText}
          style={[button, isInverted && styles.invertedFill]}
          onPress={() => pm.onClick(buttonLink)}
        />
      )}
      {button2Link !== '' && (
        <Button kind="second" label={button2Text} style={button} onPress={() => pm.onClick(button2Link)} />
      )}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { marginBottom: 16, marginHorizontal: 16, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  column: { marginBottom: 16, alignItems: 'center' },
  button: { minHeight: 44, paddingHorizontal: 16, borderRadius: 22, borderWidth: 2 },
  inverted: { borderColor: '@white' },
  invertedFill: { backgroundColor: '@white' },
})
