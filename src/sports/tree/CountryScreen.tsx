import { useContext, useRef } from 'react'
import type { PageProps } from '../../base/appStore'
import { widgetRows } from '../../cms/pageRows'
import { PageContext } from '../../ui/PageContext'
import { presenter } from '../../ui/presenter'
import { SubPageHeader } from '../../ui/SubPageHeader'
import type { ListRow } from '../lists/ListRow'
import { RowList } from '../lists/RowList'
import { CountryPM } from './CountryPM'
import { TreeNodeState } from './TreeNodeState'

const place = { route: '', inline: false, updateRoute: () => {} }

/** The games of a country, competition by competition. */
export const CountryScreen = presenter<PageProps, CountryPM>(CountryPM, function CountryScreen({ pm }) {
  const isOnScreen = useContext(PageContext)
  const rows = useRef<ListRow[]>([])
  if (isOnScreen) rows.current = widgetRows(pm.widgets, place)
  return (
    <>
      <SubPageHeader title={pm.country?.name ?? ''} />
      {rows.current.length ? <RowList rows={rows.current} /> : <TreeNodeState />}
    </>
  )
})
