import { useEffect, useReducer, type ComponentType, type ReactNode } from 'react'
import { Globals } from '../base/Globals'
import { devWarn } from '../platform/devWarn'
import { createStyle } from './theme/resolveStyle'
import { Link } from './Link'
import { ThemedText, ThemedView } from './themed'

/**
 * A view whose code comes when it is first drawn. `waiting` stands in its place until then. When the code can not be
 * brought, the customer can ask for it again.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  waiting: ReactNode = null,
): ComponentType<Props> {
  let View: ComponentType<Props> | undefined
  let hasFailed = false

  async function bring(): Promise<void> {
    hasFailed = false
    try {
      View = await load()
    } catch (error) {
      hasFailed = true
      devWarn('A part of a page could not be loaded', error)
    }
  }

  return function LazyView(props: Props) {
    const [, redraw] = useReducer((count: number) => count + 1, 0)
    const isMissing = !View
    useEffect(() => {
      if (isMissing) void bring().then(redraw)
    }, [isMissing])
    if (View) return <View {...props} />
    if (!hasFailed) return waiting
    return <PartNotLoaded onRetry={() => void bring().then(redraw)} />
  }
}

/** Stands where one part of a page failed while the rest is there. */
export function PartNotLoaded({ onRetry }: { onRetry: () => void }) {
  return (
    <ThemedView accessibilityLiveRegion="polite" style={styles.notice}>
      <ThemedText style={styles.text}>{Globals.translate('page.part_not_loaded')}</ThemedText>
      <Link onPress={onRetry}>{Globals.translate('forms.try_again')}</Link>
    </ThemedView>
  )
}

const styles = createStyle({
  notice: {
    minHeight: 76,
    marginHorizontal: 8,
    marginBottom: 8,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
})
