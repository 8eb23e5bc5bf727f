/*
 * Shows a sport's competitions as a grid of links, each with its parent's name below its own. A
 * press opens the competition.
 */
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

const defaultCount = 4

/**
 * A given list is used whole, even an empty one. Only without one do the sport's first four step
 * in, or none if the tree lacks the sport.
 */
export const cardsOf = (sport: string, data: Props['data']) =>
  data ?? core.sports.tree.getSportByCode(sport)?.competitions.slice(0, defaultCount) ?? []

export const CompetitionCardsGrid = observer(function CompetitionCardsGrid({ sport, data }: Props) {
  const cells = cardsOf(sport, data).map(({ id, name, parent }) => ({
    key: id,
    top: name,
    bottom: parent.name,
    onPress: () => openCompetition({ id, name, sport }),
  }))
  return <LinkGrid cells={cells} height={Variables.CompetitionLinks.gridHeight} />
})
