import type { LegendListRef } from '@legendapp/list/react-native'
import { Fragment, useContext, useRef, type ReactElement } from 'react'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import type { ListRow } from '@/sports/lists/ListRow'
import { RowList } from '@/sports/lists/RowList'
import { PageContext } from '@/ui/binding/PageContext'
import { presenter } from '@/ui/binding/presenter'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { cmsModalStore } from './cmsModalStore'
import { CmsPagePM, type CmsPageProps } from './CmsPagePM'
import { pageRows } from './pageRows'
import { PageState } from './PageState'

export interface CmsPageViewProps extends CmsPageProps {
  /** When false, the rows take their natural height inside the caller's view. */
  scrollable?: boolean
  style?: ThemedStyleProp
  /** A header above the first row; scrolls with the page. */
  children?: ReactElement
}

/** Renders a CMS page's widgets from top to bottom. */
export const CmsPageView = presenter<CmsPageViewProps, CmsPagePM>(
  CmsPagePM,
  function CmsPageView({ pm, scrollable = true, style, children }) {
    // A page covered by another is frozen until it is shown again.
    const isOnScreen = useContext(PageContext)
    const rows = useRef<ListRow[]>([])
    if (isOnScreen) rows.current = pageRows(pm)

    if (!rows.current.length) return <PageState pm={pm} />
    if (!scrollable)
      return (
        <ThemedView style={style}>
          {rows.current.map(({ key, draw }) => (
            <Fragment key={key}>{draw()}</Fragment>
          ))}
        </ThemedView>
      )
    return (
      <ThemedView style={[styles.page, routeSection.isCasino && styles.casino, backgroundOf(pm.route)]}>
        <RowList ref={keepScroll} rows={rows.current} header={children} />
      </ThemedView>
    )
  },
)

function keepScroll(list: LegendListRef | null): void {
  cmsModalStore.scrollRef.current = list
}

/** A brand may give the pages of a section a background. */
function backgroundOf(route: string): object | undefined {
  const [section = ''] = route.split('/').filter(Boolean)
  const colors = Globals.Features(`routing.gradient.${section}`)
  if (!Array.isArray(colors)) return undefined
  return gradient(`linear-gradient(${colors.join(', ')})`)
}

const styles = createStyle({ page: { flex: 1 }, casino: { backgroundColor: '@casinoBackground' } })
