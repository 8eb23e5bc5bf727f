import { observer } from 'mobx-react-lite'
import { useContext, useRef, useState } from 'react'
import { appStore } from '@/base/appStore'
import type { PageProps } from '@/base/routeTable'
import { core } from '@/core'
import type { ListRow } from '@/sports/lists/ListRow'
import { RowList } from '@/sports/lists/RowList'
import { TreeNodeState } from '@/sports/tree/TreeNodeState'
import { PageContext } from '@/ui/binding/PageContext'
import { presenter } from '@/ui/binding/presenter'
import { Refreshing } from '@/ui/feedback/Refreshing'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { CmsPageView } from './CmsPageView'
import { CmsRoutePage } from './CmsRoutePage'
import { CountryPM } from './CountryPM'
import { widgetRows } from './pageRows'

// Thin wrappers around a CMS page, kept in one file.

export const HomeScreen = () => <CmsPageView route="/home" />

export const ContentScreen = ({ params }: PageProps<'CMS'>) => <CmsRoutePage params={params} />

/** The page of the sport in the link, else of the last viewed sport. */
export function SportScreen({ params }: PageProps<'CMS_SPORTS_VIEW'>) {
  const [lastSport] = useState(() => appStore.sport)
  const sport = (params.sport ?? lastSport).toLowerCase()
  return <CmsPageView key={sport} route={`/sports/${sport}`} fallback="/sports/default" />
}

export const CompetitionScreen = observer(function CompetitionScreen({ params }: PageProps<'COMPETITION'>) {
  const { tree } = core.sports
  const competition = tree.competitions.get(String(params.compId ?? ''))
  if (!competition) return <TreeNodeState />
  const { id, sport } = competition
  const route = tree.getNodeUrl(id)
  const fallback = `${tree.getSportUrl(sport)}/competition/default`
  return <CmsPageView key={id} route={route} fallback={fallback} staticFallback="competition" />
})

const fill = { flex: 1 }
const place = { route: '', inline: false, updateRoute: () => {} }

/** A country's games, grouped by competition. */
export const CountryScreen = presenter<PageProps<'COUNTRY'>, CountryPM>(CountryPM, function CountryScreen({ pm }) {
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
        <TreeNodeState />
      )}
    </>
  )
})
