import type { LegendListRef } from '@legendapp/list/react-native'
import { Fragment, useContext, useRef, type ReactElement, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { startLateFeatures } from '@/base/hook'
import { routeSection } from '@/base/routeSection'
import { Footer } from '@/cms/footer/Footer'
import { loadCasino } from '@/cms/widgets/casinoSlots'
import { getWidget, isCodeLoading } from '@/cms/widgets/widgetRegistry'
import { row, type ListRow } from '@/sports/lists/ListRow'
import { RowList } from '@/sports/lists/RowList'
import { PageContext } from '@/ui/binding/PageContext'
import { presenter } from '@/ui/binding/presenter'
import { AwaitingFeatures } from '@/ui/lazy/AwaitingFeatures'
import { lazyView } from '@/ui/lazy/lazyView'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { CmsPagePM, firstWidgets, type CmsPageProps } from './CmsPagePM'
import { LobbySkeleton } from './LobbySkeleton'
import { pageRows } from './pageRows'
import { isLobby, PageState } from './PageState'

export interface CmsPageViewProps extends CmsPageProps {
  /** When false, the rows take their natural height inside the caller's view. */
  scrollable?: boolean
  /** True by default. */
  footer?: boolean
  style?: ThemedStyleProp
  /** A header above the first row; scrolls with the page. */
  children?: ReactElement
}

/** Renders a CMS page's widgets from top to bottom. */
export const CmsPageView = presenter<CmsPageViewProps, CmsPagePM>(
  CmsPagePM,
  function CmsPageView({ pm, scrollable = true, footer = true, style, children }) {
    // A page covered by another is frozen until it is shown again.
    const isOnScreen = useContext(PageContext)
    const rows = useRef<ListRow[]>([])
    const list = useRef<LegendListRef>(null)
    if (isOnScreen) {
      rows.current = pageRows(pm)
      const onBackToTop = scrollable
        ? () => void list.current?.scrollToOffset({ offset: 0, animated: true })
        : undefined
      if (footer && rows.current.length && (!scrollable || endsWithFooter(pm)))
        rows.current.push(row('footer', Footer, { darkContent: true, onBackToTop }))
    }

    if (!rows.current.length) return <PageState pm={pm} />
    if (!scrollable)
      return (
        <ThemedView style={style}>
          {rows.current.map(({ key, draw }) => (
            <Fragment key={key}>{draw()}</Fragment>
          ))}
        </ThemedView>
      )
    const Frame = isLobby(pm.route) ? Lobby : Fragment
    return (
      <ThemedView style={[styles.page, routeSection.isCasino && styles.casino, backgroundOf(pm.route)]}>
        <Frame>
          <RowList ref={list} rows={rows.current} header={children} />
        </Frame>
      </ThemedView>
    )
  },
)

/** The casino's pages are drawn in one go. */
const Lobby = lazyView<{ children: ReactNode }>(
  async () => {
    await startLateFeatures()
    await loadCasino()
    return Fragment
  },
  { kind: 'page', loading: <AwaitingFeatures Loading={LobbySkeleton} /> },
)

/** Not before the first widgets and the last have their content, which would push it away under the finger. */
function endsWithFooter({ route, widgets }: CmsPagePM): boolean {
  if (route.includes('casino') && !Globals.Features('footer.showInCasinoPage')) return false
  const last = widgets.findLast((widget) => getWidget(widget))
  return [...widgets.slice(0, firstWidgets), last].every(
    (widget) => !widget || (widget.initialized && !isCodeLoading(widget)),
  )
}

/** A brand may give the pages of a section a background. */
function backgroundOf(route: string): object | undefined {
  const [section = ''] = route.split('/').filter(Boolean)
  const colors = Globals.Features(`routing.gradient.${section}`)
  if (!Array.isArray(colors)) return undefined
  return gradient(`linear-gradient(${colors.join(', ')})`)
}

const styles = createStyle({ page: { flex: 1 }, casino: { backgroundColor: '@casinoBackground' } })
