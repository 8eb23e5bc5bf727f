import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { PagedResource } from '@/base/PagedResource'
import type { Repeatable } from '@/core/Repeat'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import { PartNotLoaded } from './NotLoaded'

/** A `PagedResource`, or a widget that is loaded page by page. */
export interface Pages extends Pick<
  PagedResource<unknown>,
  'hasMore' | 'isLoadingMore' | 'hasMoreFailed' | 'loadMore'
> {
  readonly nextPage: Repeatable
}

/** The footer of a paged list. Give `loadMore` to the list's `onEndReached` too, and it loads while scrolling. */
export const LoadMore = observer(function LoadMore({ of: pages }: { of: Pages }) {
  if (!pages.hasMore) return null
  if (pages.hasMoreFailed)
    return <PartNotLoaded title={Globals.translate('page.more_not_loaded')} of={pages.nextPage} />
  return (
    <Button
      kind="quiet"
      label={Globals.translate('page.load_more')}
      busy={pages.isLoadingMore}
      onPress={() => void pages.loadMore()}
      style={styles.button}
    />
  )
})

const styles = createStyle({ button: { margin: 8 } })
