import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { use, useLayoutEffect, useMemo } from 'react'
import { appStatusStore } from '@/base/appStatusStore'
import { Globals } from '@/base/Globals'
import { restart } from '@/platform/restart'
import { PageOpening } from '@/ui/binding/PageContext'
import { Link } from '@/ui/controls/Link'
import { showCodeMissing } from '@/ui/lazy/showCodeMissing'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText } from '@/ui/theme/themed'
import { LiveRegion } from './LiveRegion'
import { StatusBlock } from './StatusBlock'
import { useRetryOnline } from './useRetryOnline'

export interface NotLoadedProps {
  /** What failed, in plain words. */
  title?: string | undefined
  onRetry: () => unknown
  retrying?: boolean
}

// The fallback texts show when the app's own code fails to load before the translations are installed.

/** In place of a page's content. */
export function PageNotLoaded({ title, onRetry, retrying }: NotLoadedProps) {
  useRetryOnline(onRetry)
  return (
    // On a short screen the button would lie out of reach.
    <ThemedScrollView style={styles.page}>
      <StatusBlock
        icon="cloud-off"
        title={title ?? Globals.translate('page.not_loaded', 'This page could not be loaded')}
        text={Globals.translate('page.check_connection', 'Check your connection, or try again in a moment.')}
        onRetry={() => void onRetry()}
        retrying={retrying}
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
export function PartNotLoaded({ title, onRetry }: Omit<NotLoadedProps, 'retrying'>) {
  useRetryOnline(onRetry)
  const text = title ?? Globals.translate('page.part_not_loaded', 'This part could not be loaded')
  return <Notice text={text} action={Globals.translate('forms.try_again', 'Try again')} onPress={onRetry} />
}

/** In place of code that didn't load, or that a new release has removed from the server. */
export const PartCodeMissing = observer(function PartCodeMissing({ onRetry }: Pick<NotLoadedProps, 'onRetry'>) {
  return appStatusStore.isOutdated ? <PartOutdated /> : <PartNotLoaded onRetry={onRetry} />
})

const outdated = observable.array<{ page: number }>([], { deep: false })

/** Only the first of a page's missing parts says it. */
const PartOutdated = observer(function PartOutdated() {
  const page = use(PageOpening)
  const self = useMemo(() => ({ page }), [page])
  useLayoutEffect(() => {
    runInAction(() => outdated.push(self))
    return () => runInAction(() => void outdated.remove(self))
  }, [self])
  const first = outdated.find((part) => part.page === page)
  // 0 is outside pages.
  if (page && first && first !== self) return null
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
