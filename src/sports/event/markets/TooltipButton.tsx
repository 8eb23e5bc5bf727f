/*
 * Wraps its children in a button that shows a text box above them. A press measures the trigger in
 * the window, converts the result to the app's column and stores it as `place`; that mounts a
 * modal layer with the box. The layer is filled by a second button, so a press anywhere on it
 * closes the tooltip.
 */
import { useRef, useState, type ComponentRef, type ReactNode } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { columnOf } from '@/platform/column'
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalTop } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/**
 * Other props go on to the trigger, but a caller's onPress is replaced by the one that opens the
 * tooltip.
 */
interface TooltipButtonProps extends TouchableProps {
  text: string
  children: ReactNode
}

/** The tooltip's offset above its trigger. */
const rise = 60

/** Shows a tooltip above its children when pressed. */
export function TooltipButton({ text, children, ...props }: TooltipButtonProps) {
  const { width: windowWidth } = useWindowDimensions()
  const anchor = useRef<ComponentRef<typeof View>>(null)
  // Undefined means closed. Position and visibility are one state, so the box can't appear before
  // it has been measured.
  const [place, setPlace] = useState<{ left: number; top: number }>()
  const width = columnOf(windowWidth)
  const boxWidth = width / 2
  const modalTop = useModalTop()
  const close = () => setPlace(undefined)

  const open = () =>
    anchor.current?.measureInWindow((x, y, anchorWidth) => {
      // The window position loses the margin left of the centred column. In a window of 1000 with
      // a column of 600, a trigger at x 700 and 40 wide has its middle at 700 - 200 + 20 = 520.
      // The box of 300 would start at 370, but is held at 300 to end at the column's edge.
      const middle = x - (windowWidth - width) / 2 + anchorWidth / 2
      setPlace({
        left: Math.max(0, Math.min(middle - boxWidth / 2, width - boxWidth)),
        top: Math.max(0, y - modalTop - rise),
      })
    })

  // Without collapsable={false}, Android may flatten this plain view away, and there would be
  // nothing to measure.
  return (
    <View ref={anchor} collapsable={false}>
      <Touchable accessibilityHint={text} {...props} onPress={open}>
        {children}
      </Touchable>
      {place && (
        <ModalLayer backdrop="none" animationType="none" accessibilityLabel={text} onRequestClose={close}>
          <Touchable accessibilityLabel={text} activeOpacity={1} style={StyleSheet.absoluteFill} onPress={close}>
            <ThemedView style={[styles.box, place, { width: boxWidth }]}>
              <ThemedText style={styles.text}>{text}</ThemedText>
            </ThemedView>
          </Touchable>
        </ModalLayer>
      )}
    </View>
  )
}

const styles = createStyle({
  box: {
    position: 'absolute',
    padding: 8,
    borderWidth: 2,
    borderColor: '@bc1',
    borderRadius: 6,
    backgroundColor: '#000000dd',
  },
  text: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: '@white' },
})
