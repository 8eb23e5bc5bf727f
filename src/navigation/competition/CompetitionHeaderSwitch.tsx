import { observer } from 'mobx-react-lite'
import { core } from '@/core'
import { CompetitionHeader } from './CompetitionHeader'
import type { CompetitionHeaderProps } from './CompetitionTabsPM'
import { RacingCompetitionHeader } from './RacingCompetitionHeader'

export const CompetitionHeaderSwitch = observer(function CompetitionHeaderSwitch({ params }: CompetitionHeaderProps) {
  // A link may name the competition alone.
  const { tree, isRacingSport } = core.sports
  const sport = params.sport ?? tree.competitions.get(String(params.compId))?.sport ?? ''
  // Until the sports are known, a race is likely: the other header is higher, and Back would move.
  const isRace = !tree.isLoaded || isRacingSport(sport.toUpperCase())
  const Header = isRace ? RacingCompetitionHeader : CompetitionHeader
  return <Header key={params.compId} params={params} />
})
