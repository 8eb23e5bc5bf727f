import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { eventsListRows } from '@/sports/lists/eventsListRows'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { row } from '@/sports/lists/ListRow'
import { ListTitle } from '@/sports/lists/ListTitle'
import { RowList } from '@/sports/lists/RowList'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { TextField } from '@/ui/controls/fields/TextField'
import { Spoken } from '@/ui/feedback/LiveRegion'
import { PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AboveKeyboard } from '@/ui/overlays/AboveKeyboard'
import { useAutoFocus } from '@/ui/overlays/useAutoFocus'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { EventSearchPM } from './EventSearchPM'

const placeholder = 'Search...(Type at least 3 characters)'

export const SearchView = presenter(EventSearchPM, function SearchView({ pm }) {
  const field = useAutoFocus()
  const clear = () => {
    pm.clearSearch()
    field.ref.current?.focus()
  }
  return (
    <AboveKeyboard>
      <TextField
        {...field}
        autoCorrect={false}
        value={pm.searchText}
        onChangeText={pm.onChangeSearchText}
        placeholder={placeholder}
        placeholderTextColor={desiredSkinTheme.searchViewTextInputPlaceholder}
        returnKeyType="search"
        onSubmitEditing={() => void pm.searchNow()}
        style={styles.field}
      />
      <Spoken text={foundText(pm)} />
      <ThemedView style={styles.results}>
        <Results pm={pm} />
      </ThemedView>
      {pm.searchText !== '' && (
        <Button kind="quiet" label={Globals.translate('faq_help.clear_search')} onPress={clear} style={styles.clear} />
      )}
    </AboveKeyboard>
  )
})

const foundText = ({ events, results }: EventSearchPM) =>
  events.length && !results.isLoading ? Globals.translate('search.found', '', { count: events.length }) : ''

const Results = observer(function Results({ pm }: { pm: EventSearchPM }) {
  const { value, isLoading, hasFailed } = pm.results
  // Earlier results belong to another text, so they make way for the failure.
  if (hasFailed) return <PageNotLoaded title={Globals.translate('search.not_answered')} of={pm.results} />
  if (value && !pm.events.length && !isLoading)
    return (
      <StatusBlock
        icon="search"
        title="No events found.."
        text={Globals.translate('search.no_results_hint', '', { text: value.text })}
      />
    )
  if (!pm.events.length && isLoading) return <EventsSkeleton />
  if (!pm.events.length)
    return (
      <StatusBlock
        icon="search"
        title={Globals.translate('search.hint')}
        text={Globals.translate('search.hint_text')}
      />
    )
  const rows = pm.groupedEvents.flatMap(({ sport, events }) => {
    const key = `SearchView-sportGroup-${sport}`
    const text = Globals.translate(`sport.name.${sport.toLowerCase()}`)
    return eventsListRows(key, {
      events,
      header: row(`${key} title`, ListTitle, { text, size: 20 }),
      verticalLayout: true,
      hideHeader: true,
      hideFooter: true,
      hideDateHeader: true,
    })
  })
  return <RowList rows={rows} />
})

const styles = createStyle({
  field: { margin: 8, marginTop: 16 },
  results: { flex: 1 },
  clear: { margin: 8 },
})
