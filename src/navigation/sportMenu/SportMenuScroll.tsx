/*
 * Draws a horizontal strip and connects it to its scroll model. Layout, content size and scroll
 * events flow into the model, which moves the strip through the ref it is handed and tells whether
 * content is left beyond either edge. Such an edge gets a gradient and, if the feature is on, an
 * arrow that asks the model to scroll by half a view.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { type ScrollViewProps, type ViewStyle } from 'react-native'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Strip } from '@/ui/layout/Strip'
import { gradient } from '@/ui/theme/gradient'
import { createStyle, resolveStyle, resolveValue } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyle, ThemedStyleProp } from '@/ui/theme/themedStyle'
import { SportMenuScrollPM, type SportMenuScrollProps as ModelProps } from './SportMenuScrollPM'

interface SportMenuScrollProps
  extends ModelProps, Omit<ScrollViewProps, 'style' | 'contentContainerStyle' | 'children'> {
  /**
   * Goes to the strip itself, not to the view around it that also holds the edges.
   */
  scrollContainerStyle?: ThemedStyleProp
  contentContainerStyle?: ThemedStyleProp
  /** Shades an edge when there is more content beyond it. */
  shadow?: boolean
  children: ReactNode
}

/** A horizontally scrolling strip. */
export const SportMenuScroll = presenter<SportMenuScrollProps, SportMenuScrollPM>(
  SportMenuScrollPM,
  function SportMenuScroll(props) {
    const { pm, shadow = true, scrollContainerStyle, contentContainerStyle, children } = props
    // Keeps the model's inputs and `styles` from being passed on. The rest is spread before the
    // handlers below, so a caller's own onLayout, onContentSizeChange or onScroll is replaced by
    // the model's.
    const { scrollToNumber: _, elementsLength: __, styles: ___, ...scrollProps } = props
    return (
      <ThemedView>
        <Strip
          {...scrollProps}
          ref={pm.setRef}
          scrollEventThrottle={100}
          onLayout={({ nativeEvent }) => pm.measureView(nativeEvent.layout)}
          onContentSizeChange={pm.updateContentSize}
          onScroll={pm.updateScrollValues}
          style={resolveStyle(scrollContainerStyle) as ViewStyle}
          contentContainerStyle={resolveStyle(contentContainerStyle) as ViewStyle}
        >
          {children}
        </Strip>
        {shadow && pm.leftShadow && <Edge side="left" onPress={pm.scrollLeftOnPress} />}
        {shadow && pm.rightShadow && <Edge side="right" onPress={pm.scrollRightOnPress} />}
      </ThemedView>
    )
  },
)

const Edge = observer(function Edge({ side, onPress }: { side: 'left' | 'right'; onPress: () => void }) {
  // The flag is made a boolean because React Native would try to render a falsy 0 or empty string
  // as text outside a text element.
  return (
    <ThemedView style={[styles.edge, { [side]: 0 }, shade(side)]}>
      {Boolean(Globals.Features('sportMenu.showScrollArrow')) && (
        <ThemedButton
          accessibilityLabel={Globals.translate(side === 'left' ? 'sport_menu.scroll_left' : 'sport_menu.scroll_right')}
          style={[styles.arrow, { [side]: 0 }]}
          onPress={onPress}
        >
          <ThemedEntypoIcon name={`chevron-thin-${side}`} size={16} style={styles.chevron} />
        </ThemedButton>
      )}
    </ThemedView>
  )
})

/** From the outer edge inwards. */
function shade(side: 'left' | 'right'): ThemedStyle {
  // A CSS gradient names the side it runs towards: the left edge needs "to right" to have its
  // start colour outermost.
  const inwards = side === 'left' ? 'right' : 'left'
  // The theme names are resolved first because they become part of a longer string.
  const colors = `${resolveValue('@scrollShadowStart')}, ${resolveValue('@scrollShadowEnd')}`
  return gradient(`linear-gradient(to ${inwards}, ${colors})`)
}

/**
 * With box-none the 30-point edge lets touches through to the entries below it; only the 20-point
 * arrow takes presses.
 */
const styles = createStyle({
  edge: { position: 'absolute', top: 0, bottom: 0, width: 30, pointerEvents: 'box-none' },
  arrow: { position: 'absolute', top: 0, bottom: 0, width: 20, alignItems: 'center', justifyContent: 'center' },
  chevron: { color: '@white' },
})
