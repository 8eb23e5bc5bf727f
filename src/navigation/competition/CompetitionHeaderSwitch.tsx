import { observer } from 'mobx-react-lite'
import { core } from '@/core'
import { CompetitionHeader } from './CompetitionHeader'
import type { CompetitionHeaderProps } from './CompetitionTabsPM'
import { RacingCompetitionHeader } from './RacingCompetitionHeader'

export const CompetitionHeaderSwitch = observer(function CompetitionHeaderSwitch({ params }: CompetitionHeaderProps) {
  // A link may name the competition alone.
  const sport = params.sport ?? core.sports.tree.competitions.get(String(params.compId))?.sport ?? ''
  const Header = core.sports.isRacingSport(sport.toUpperCase()) ? RacingCompetitionHeader : CompetitionHeader
  return <Header key={params.compId} params={params} />
})
