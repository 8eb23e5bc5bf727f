import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { use, useEffect, useLayoutEffect, useMemo } from 'react'
import { appStatusStore } from '@/base/appStatusStore'
import { Globals } from '@/base/Globals'
import { retryNow } from '@/core/http'
import type { Repeatable } from '@/core/Repeat'
import { restart } from '@/platform/restart'
import { PageContext, PageOpening } from '@/ui/binding/PageContext'
import { Link } from '@/ui/controls/Link'
import { showCodeMissing } from '@/ui/lazy/showCodeMissing'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText } from '@/ui/theme/themed'
import { LiveRegion } from './LiveRegion'
import { StatusBlock } from './StatusBlock'

/** What failed, and so repeats itself while the message is on screen. What isn't a read has only an `onRetry`. */
export type Failed = { of: Repeatable; onRetry?: () => unknown } | { of?: undefined; onRetry: () => unknown }

/** `title`: what failed, in plain words. */
export type NotLoadedProps = Failed & { title?: string | undefined }

/** For a message of its own. The result is for its button. */
export function useRetry({ of, onRetry = of?.reload }: Failed): () => unknown {
  const isShown = use(PageContext)
  useEffect(() => (isShown ? of?.repeat.whileShown() : undefined), [of, isShown])
  return () => {
    // The new attempt would join those that hang on a dead connection.
    retryNow()
    return onRetry?.()
  }
}

// The fallback texts show when the app's own code fails to load before the translations are installed.

/** In place of a page's content. */
export function PageNotLoaded({ title, ...failed }: NotLoadedProps) {
  const retry = useRetry(failed)
  return (
    // On a short screen the button would lie out of reach.
    <ThemedScrollView style={styles.page}>
      <StatusBlock
        icon="cloud-off"
        title={title ?? Globals.translate('page.not_loaded', 'This page could not be loaded')}
        text={Globals.translate('page.check_connection', 'Check your connection, or try again in a moment.')}
        onRetry={retry}
      />
    </ThemedScrollView>
  )
}

/** For a wrong address. */
export const PageMissing = () => (
  <StatusBlock
    icon="document"
    title={Globals.translate('page.missing')}
    text={Globals.translate('page.missing_hint')}
  />
)

/** In place of one part of a page, or beside content that could not be refreshed. */
export function PartNotLoaded({ title, ...failed }: NotLoadedProps) {
  const retry = useRetry(failed)
  const text = title ?? Globals.translate('page.part_not_loaded', 'This part could not be loaded')
  return <Notice text={text} action={Globals.translate('forms.try_again', 'Try again')} onPress={retry} />
}

/** In place of code that didn't load, or that a new release has removed from the server. */
export const PartCodeMissing = observer(function PartCodeMissing(failed: Failed) {
  return appStatusStore.isOutdated ? <PartOutdated /> : <PartNotLoaded {...failed} />
})

const outdated = observable.array<{ page: number | undefined }>([], { deep: false })

/** Only the first of a page's missing parts says it. */
const PartOutdated = observer(function PartOutdated() {
  const page = use(PageOpening)
  const self = useMemo(() => ({ page }), [page])
  useLayoutEffect(() => {
    runInAction(() => outdated.push(self))
    return () => runInAction(() => void outdated.remove(self))
  }, [self])
  const first = outdated.find((part) => part.page === page)
  if (page !== undefined && first && first !== self) return null
  const { translate } = Globals
  return (
    <Notice
      text={translate('page.new_version')}
      action={translate('page.reload')}
      onPress={() => showCodeMissing(restart)}
    />
  )
})

const Notice = ({ text, action, onPress }: { text: string; action: string; onPress: () => unknown }) => (
  <LiveRegion says={text} testID="error-state" style={styles.notice}>
    <ThemedText style={styles.text}>{text}</ThemedText>
    <Link onPress={() => void onPress()}>{action}</Link>
  </LiveRegion>
)

const styles = createStyle({
  page: { flexGrow: 0 },
  notice: {
    minHeight: 76,
    margin: 8,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
})
