import { observer } from 'mobx-react-lite'
import { LinkGrid } from '@/cms/widgets/links/LinkGrid'
import { core, type CompetitionNode } from '@/core'
import { openCompetition } from '@/sports/lists/openSport'
import { Variables } from '@/ui/theme/Variables'

interface Props {
  sport: string
  /** Defaults to the sport's first few. */
  data?: readonly CompetitionNode[] | undefined
}

const fewest = 4

export const CompetitionCardsGrid = observer(function CompetitionCardsGrid({ sport, data }: Props) {
  const competitions = data ?? core.sports.tree.getSportByCode(sport)?.competitions.slice(0, fewest) ?? []
  const cells = competitions.map(({ id, name, parent }) => ({
    key: id,
    top: name,
    bottom: parent.name,
    onPress: () => openCompetition({ id, name, sport }),
  }))
  return <LinkGrid cells={cells} height={Variables.CompetitionLinks.gridHeight} />
})
