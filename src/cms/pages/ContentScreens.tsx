import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { appStore } from '@/base/appStore'
import type { PageProps } from '@/base/routeTable'
import { core } from '@/core'
import { TreeNodeState } from '@/sports/tree/TreeNodeState'
import { CmsPageView } from './CmsPageView'
import { CmsRoutePage } from './CmsRoutePage'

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
