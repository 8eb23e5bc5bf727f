import { observer } from 'mobx-react-lite'
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { MiniFooter } from '@/cms/footer/MiniFooter'
import { NoLiveEventsMessage } from '@/cms/footer/NoLiveEventsMessage'
import { session } from '@/core/session'
import type { FeedEntry } from '@/core/social/social'
import { OnShown } from '@/social/OnShown'
import { PillButton } from '@/social/PillButton'
import { recycledRow, row, type ListRow } from '@/sports/lists/ListRow'
import { LoadMore } from '@/ui/feedback/LoadMore'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { Strip } from '@/ui/layout/Strip'
import { lazyRecord } from '@/ui/lazy/lazyRecord'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { FeedItem } from './FeedItem'
import { entryKey, FeedsWidget } from './FeedsWidget'

const entriesPerFooter = 50
/** The next page is asked for this many entries before the end. */
const entriesAhead = 4

/** Made when a page first shows it. */
const lazy = lazyRecord(() => ({ widget: new FeedsWidget() }))

/** The filter, then one row of the page for each entry. */
export function feedRows(key: string): ListRow[] {
  const { widget } = lazy
  const entries = widget.socialFeeds.value ?? []
  const feedKey = `${key} ${widget.selectedFeedId}`
  return [
    row(key, Filter, {}),
    ...entries.flatMap((feed, index) => [
      recycledRow(`${feedKey} ${entryKey(feed)}`, 'feed', Entry, {
        feed,
        isNearEnd: index >= entries.length - entriesAhead,
      }),
      ...((index + 1) % entriesPerFooter ? [] : [recycledRow(`${feedKey} footer ${index}`, 'footer', MiniFooter, {})]),
    ]),
    // A new key after each page, or the list would keep this row in place and skip the new entries.
    entries.length ? row(`${feedKey} after ${entries.length}`, NextPage, {}) : row(`${key} state`, NoEntries, {}),
  ]
}

const Filter = observer(function Filter() {
  const { widget } = lazy
  const { feeds, selectedFeedId, socialFeeds } = widget
  return (
    <ThemedView style={styles.filter}>
      <OnShown key={session.epoch} run={widget.fetch} />
      <SectionTitle style={styles.title}>{Globals.translate('social.feeds.filter')}</SectionTitle>
      <Strip contentContainerStyle={chips}>
        {feeds.value?.map(({ id, name }) => (
          <PillButton
            key={id}
            label={name}
            selected={id === selectedFeedId}
            onPress={() => void widget.onFeedSelected(id)}
          />
        ))}
      </Strip>
      {socialFeeds.hasFailed && Boolean(socialFeeds.value?.length) && (
        <PartNotLoaded title={Globals.translate('page.not_refreshed')} of={widget} />
      )}
    </ThemedView>
  )
})

/** Almost a screen high, so that the filter stays in place while another feed loads. */
const NoEntries = observer(function NoEntries() {
  const { widget } = lazy
  const { feeds, socialFeeds } = widget
  const { height } = useWindowDimensions()
  const isEmpty = feeds.value?.length === 0 || socialFeeds.value !== undefined
  return (
    <ThemedView style={{ minHeight: height * 0.7 }}>
      {feeds.hasFailed || socialFeeds.hasFailed ? (
        <PartNotLoaded title={Globals.translate('social.feeds.not_loaded')} of={widget} />
      ) : isEmpty ? (
        <NoLiveEventsMessage text={Globals.translate('social.feeds.empty')} />
      ) : (
        <Skeleton style={styles.skeleton} />
      )}
    </ThemedView>
  )
})

const Entry = ({ feed, isNearEnd }: { feed: FeedEntry; isNearEnd: boolean }) => (
  <>
    {isNearEnd && <OnShown key={entryKey(feed)} run={lazy.widget.socialFeeds.loadMore} />}
    <FeedItem feed={feed} />
  </>
)

/** A screen high while a page loads, so that a fling does not carry the customer past it to the page's footer. */
const NextPage = observer(function NextPage() {
  const { height } = useWindowDimensions()
  const { socialFeeds } = lazy.widget
  const isWaiting = socialFeeds.isLoadingMore && !socialFeeds.hasMoreFailed
  return isWaiting ? <Skeleton style={[styles.skeleton, { height }]} /> : <LoadMore of={socialFeeds} />
})

const chips = { paddingHorizontal: 8, gap: 8 }

const styles = createStyle({
  filter: { paddingBottom: 4 },
  title: { marginTop: 16, marginBottom: 0 },
  skeleton: { height: 300, marginHorizontal: 8 },
})
