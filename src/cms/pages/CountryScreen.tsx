/*
 * Draws the lists of a CountryPM as the rows of one scrolling list, below a header that stays in
 * every state. The rows live in a ref and are built anew only while the screen is showing, so a
 * covered screen keeps its last ones. Without rows, a state view takes over and can call `fetch`
 * again.
 */
import { useContext, useRef } from 'react'
import type { ListRow } from '@/sports/lists/ListRow'
import { RowList } from '@/sports/lists/RowList'
import { TreeNodeState } from '@/sports/tree/TreeNodeState'
import { PageContext } from '@/ui/binding/PageContext'
import { presenter } from '@/ui/binding/presenter'
import { Refreshing } from '@/ui/feedback/Refreshing'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { CountryPM } from './CountryPM'
import { widgetRows } from './pageRows'

const fill = { flex: 1 }
/**
 * These lists belong to no CMS route and have no tabs to switch, so `updateRoute` has nothing to
 * do.
 */
const place = { route: '', inline: false, updateRoute: () => {} }

/** A country's games, grouped by competition. */
export const CountryScreen = presenter(CountryPM, function CountryScreen({ pm }) {
  const isOnScreen = useContext(PageContext)
  const rows = useRef<ListRow[]>([])
  if (isOnScreen) rows.current = widgetRows(pm.widgets, place).rows
  return (
    <>
      <SubPageHeader title={pm.country?.name ?? ''} />
      {rows.current.length ? (
        <Refreshing active={pm.isRefreshing} style={fill}>
          <RowList rows={rows.current} />
        </Refreshing>
      ) : (
        <TreeNodeState isMissing={!pm.country} reload={() => pm.fetch()} />
      )}
    </>
  )
})
