/*
 * Chooses what stands in for a page's content: an error, a skeleton while there is no page yet, a
 * notice that the page is missing, or an empty state that can load again. The checks run in that
 * order, and the first that fits wins. A part below tabs is never called missing, only empty.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { HighlightsSkeleton } from '@/sports/highlights/HighlightsSkeleton'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { PageMissing, PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { CmsPagePM } from './CmsPagePM'
import { LobbySkeleton } from './LobbySkeleton'

/**
 * Matches the word anywhere in the route, so "/casino/slots" and "/promo/casino" both count, but
 * "/Casino" does not.
 */
export const isLobby = (route: string): boolean => route.includes('casino')

/** Loading, error and empty states of a page, or of the part below its tabs. */
export const PageState = observer(function PageState({ pm }: { pm: CmsPagePM }) {
  // Has to come before the checks for a page: a failed first load has no page either, and would
  // otherwise look as if it were still loading.
  if (pm.request.hasFailed) return <PageNotLoaded of={pm.request} />
  if (!pm.page && isLobby(pm.route)) return <LobbySkeleton />
  if (!pm.page) return pm.route ? <PageSkeleton isHome={pm.route === '/home'} isTab={pm.inline} /> : null
  if (!pm.inline && !pm.page.mainLayout.rows.length) return <PageMissing />
  return (
    <StatusBlock
      icon="document"
      title={Globals.translate('page.empty')}
      text={Globals.translate('page.empty_hint')}
      onRetry={pm.load}
    />
  )
})

/** Shaped like the most visited pages. */
function PageSkeleton({ isHome, isTab }: { isHome: boolean; isTab: boolean }) {
  // The home page gets a banner, a title and highlights, other pages a strip of links, and a tab
  // neither; events follow in each case.
  return (
    <ThemedView>
      {isHome && (
        <>
          <Skeleton style={styles.banner} />
          <Skeleton style={styles.title} />
          <HighlightsSkeleton />
        </>
      )}
      {!isHome && !isTab && <Skeleton style={styles.links} />}
      <EventsSkeleton />
    </ThemedView>
  )
}

const styles = createStyle({
  banner: { height: 148, marginHorizontal: 8, marginTop: 8, marginBottom: 22 },
  title: { width: 150, height: 16, marginHorizontal: 12, marginBottom: 10 },
  links: { height: 65, margin: 8 },
})
