/*
 * Shows a sport's competitions in one of three forms, chosen by the widget's displayType: the
 * outright list, a grid of cards or, for other values, rows that open a competition. treeRows
 * repeats the same choice to tell whether there is something to show, so a new display type has to
 * be added in both places.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import type { TreeWidget } from '@/core'
import { openCompetition } from '@/sports/lists/openSport'
import { Badge } from '@/ui/feedback/Badge'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { cardsOf, CompetitionCardsGrid } from './CompetitionCardsGrid'
import { OutrightCouponsView } from './OutrightCouponsView'

/** The competitions of a sport: as cards, as a list, or their outrights. */
const TreeWidgetView = observer(function TreeWidgetView({ widget, route }: { widget: TreeWidget; route: string }) {
  const { sport, outrights, props, leagues } = widget
  // The route lets the list narrow itself to one competition: its last numeric segment is taken as
  // the id, so 'football/1234/winner' leaves only the outrights of competition 1234.
  if (props.displayType === 'coupons') return <OutrightCouponsView sport={sport} route={route} />
  if (props.displayType === 'cards')
    return (
      <ThemedView style={styles.cards}>
        <CompetitionCardsGrid sport={sport} data={widget.competitions} />
      </ThemedView>
    )
  // The feature does the opposite of what its name says; brands rely on that.
  const hasCount = Boolean(Globals.Features('treeWidget.hideCount'))
  // The outrights flag picks the badge's count and is also handed to openCompetition on a press. A
  // league with 3 outrights and 12 displayed events shows 3 when the flag is set and 12 when it
  // isn't.
  return (
    <ThemedView>
      {props.title ? <SectionTitle>{props.title}</SectionTitle> : null}
      <ThemedView style={styles.list}>
        {leagues.map(({ id, name, parent, numOutrightEvents, numEventsDisplayed, sport: code }, place) => (
          <ThemedButton
            key={id}
            style={[styles.row, place > 0 && styles.line]}
            onPress={() => openCompetition({ id, name, sport: code, catName: parent.name, outrights })}
          >
            <FlagIcon country={parent.name} size={16} />
            <ThemedText numberOfLines={1} style={styles.name}>
              {`${parent.name} - ${name}`}
            </ThemedText>
            {hasCount && <Badge value={outrights ? numOutrightEvents : numEventsDisplayed} />}
            <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
          </ThemedButton>
        ))}
      </ThemedView>
    </ThemedView>
  )
})

export const treeRows = oneRow(TreeWidgetView, ({ widget: { sport, props, competitions, leagues } }) => {
  // Comes before the coupons check: without a sport, the request for outrights would go out with
  // no sports filter.
  if (!sport) return false
  // The outrights have an empty state of their own.
  if (props.displayType === 'coupons') return true
  // The count matches the form: cards from cardsOf, rows from leagues. A length of 0 is falsy.
  return (props.displayType === 'cards' ? cardsOf(sport, competitions) : leagues).length
})

const styles = createStyle({
  cards: { marginTop: 8, marginHorizontal: '@treeWidgetCardMargin', marginBottom: '@treeWidgetCardMarginBottom' },
  list: { marginHorizontal: 8, marginBottom: 8, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  row: { minHeight: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { borderTopWidth: 1, borderTopColor: '@dark4' },
  name: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '500', color: '@white' },
  chevron: { color: '@light2' },
})
