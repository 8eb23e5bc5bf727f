/*
 * Lists the categories of one sport as collapsible panels, sorted by name, with a row for each
 * competition inside. The sport code comes from the page's parameters and selects the node in the
 * shared tree. A press on a row hands the competition, its sport and its category name to
 * openCompetition.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { core, type CategoryNode, type CompetitionNode } from '@/core'
import { PageFooter } from '@/sports/event/PageFooter'
import { openCompetition } from '@/sports/lists/openSport'
import { TreeNodeState } from '@/sports/tree/TreeNodeState'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { getImages } from '@/ui/icons/getImages'
import { CollapsiblePanel } from '@/ui/layout/CollapsiblePanel'
import { createStyle } from '@/ui/theme/resolveStyle'
import {
  ThemedButton,
  ThemedEntypoIcon,
  ThemedImage,
  ThemedScrollView,
  ThemedText,
  ThemedView,
} from '@/ui/theme/themed'

/** Their categories are not countries. */
const withoutFlags = new Set(['RUGBY_LEAGUE', 'RUGBY_UNION', 'TENNIS'])

/** Code point order, so capitals come first. */
const byName = (a: CategoryNode, b: CategoryNode) => (a.name < b.name ? -1 : a.name > b.name ? 1 : 0)

/** The categories of one sport, each with its competitions. */
export const SportCategoriesScreen = observer(function SportCategoriesScreen({ params }: PageProps<'ALL_VIEW'>) {
  // Fixed at the first render: later parameters do not change the sport of a mounted screen.
  // Without one, it is SOCCER.
  const [sport] = useState(() => params.sport ?? 'SOCCER')
  // An unknown code and a sport without categories both give an empty list, and so end at the
  // tree's state below.
  const categories = core.sports.tree.getSportByCode(sport)?.categories ?? []
  if (!categories.length) return <TreeNodeState />
  // toSorted makes a copy, which matters because the list belongs to the shared tree and a render
  // must not reorder it. The names "Brazil", "africa" and "Austria" come out as Austria, Brazil,
  // africa.
  return (
    <ThemedScrollView style={styles.page}>
      {categories.toSorted(byName).map((category) => (
        <ThemedView key={category.id} style={styles.panel}>
          <CollapsiblePanel
            renderHeader={(isOpen) => <Header category={category} isOpen={isOpen} />}
            renderBody={() =>
              category.competitions.map((competition) => (
                <Competition key={competition.id} competition={competition} sport={sport} />
              ))
            }
          />
        </ThemedView>
      ))}
      <PageFooter />
    </ThemedScrollView>
  )
})

/**
 * An observer of its own, since the screen's observer does not track what a child reads while
 * rendering. Flags are looked up by the category's name, so sports in withoutFlags get the sport's
 * image instead.
 */
const Header = observer(function Header({ category, isOpen }: { category: CategoryNode; isOpen: boolean }) {
  // Sizes the sport's image only; a flag stays at 16.
  const size = Globals.Features('sportMenu.icons.v2') ? 18 : 30
  return (
    <ThemedView style={styles.header}>
      <ThemedEntypoIcon name={isOpen ? 'chevron-down' : 'chevron-right'} size={16} style={styles.chevron} />
      {withoutFlags.has(category.sport) ? (
        <ThemedImage source={getImages(category.sport)} style={[styles.icon, { width: size, height: size }]} />
      ) : (
        <FlagIcon country={category.name} size={16} />
      )}
      <ThemedText numberOfLines={1} style={styles.name}>
        {category.name}
      </ThemedText>
    </ThemedView>
  )
})

function Competition({ competition, sport }: { competition: CompetitionNode; sport: string }) {
  const { id, name, parent } = competition
  // The category name is taken from the competition's parent, so the row needs no category of its
  // own.
  const open = () => openCompetition({ id, name, sport, catName: parent.name })
  return (
    <ThemedButton accessibilityLabel={name} style={styles.competition} onPress={open}>
      <ThemedText numberOfLines={2} style={styles.competitionName}>
        {name}
      </ThemedText>
      <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
    </ThemedButton>
  )
}

/**
 * The competition's left padding of 38 lines its name up with the icon in the header: 12 of
 * padding, 16 for the chevron and 10 of gap.
 */
const styles = createStyle({
  page: { flex: 1, paddingTop: 8 },
  panel: { marginHorizontal: 8, marginBottom: 4, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  header: { height: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 10 },
  chevron: { color: '@light2' },
  icon: { tintColor: '@goldText' },
  name: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  competition: {
    minHeight: 44,
    paddingLeft: 38,
    paddingRight: 14,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderTopColor: '@dark4',
  },
  competitionName: { flex: 1, fontSize: 14, lineHeight: 18, color: '@white' },
})
