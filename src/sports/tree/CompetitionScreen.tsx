import { observer } from 'mobx-react-lite'
import type { PageProps } from '../../base/appStore'
import { CmsPageView } from '../../cms/CmsPageView'
import { core } from '../../core'
import { TreeNodeState } from './TreeNodeState'

export const CompetitionScreen = observer(function CompetitionScreen({ params }: PageProps) {
  const { tree } = core.sports
  const competition = tree.competitions.get(String(params.compId ?? ''))
  if (!competition) return <TreeNodeState />
  const { id, sport } = competition
  const route = tree.getNodeUrl(id)
  const fallback = `${tree.getSportUrl(sport)}/competition/default`
  return <CmsPageView key={id} route={route} fallback={fallback} staticFallback="competition" />
})
