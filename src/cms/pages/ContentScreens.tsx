import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { core } from '@/core'
import { TreeNodeState } from '@/sports/tree/TreeNodeState'
import { CmsPageView } from './CmsPageView'
import { CmsRoutePage } from './CmsRoutePage'

// Thin wrappers around a CMS page, kept in one file.

export const HomeScreen = () => <CmsPageView route="/home" />

export const ContentScreen = ({ params }: PageProps<'CMS'>) => <CmsRoutePage params={params} />

/** The page of the sport in the link, else of the last viewed sport. The link "/sports" leads to that of no sport. */
export const SportScreen = observer(function SportScreen({ params }: PageProps<'CMS_SPORTS_VIEW'>) {
  const [lastSport] = useState(() => appStore.sport)
  const sport = (params.sport ?? lastSport).toLowerCase().replaceAll('-', '_')
  const { tree } = core.sports
  const isKnown = !sport || Globals.translate(`sport.name.${sport}`, '') || !tree.isLoaded || tree.getSportByCode(sport)
  const fallback = isKnown && '/sports/default'
  return <CmsPageView key={sport + fallback} route={sport ? `/sports/${sport}` : '/sports'} fallback={fallback} />
})

export const CompetitionScreen = observer(function CompetitionScreen({ params }: PageProps<'COMPETITION'>) {
  const { tree } = core.sports
  const competition = tree.competitions.get(String(params.compId ?? ''))
  if (!competition) return <TreeNodeState isMissing />
  const { id, sport } = competition
  const route = tree.getNodeUrl(id)
  const fallback = `${tree.getSportUrl(sport)}/competition/default`
  return <CmsPageView key={id} route={route} fallback={fallback} staticFallback="competition" />
})
