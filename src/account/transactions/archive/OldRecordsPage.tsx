/*
 * Draws the page that both archive screens use, with a choice of kind and period above a list of
 * records. The screen supplies the store and the kinds, and OldRecordsPM holds the choice and
 * starts a load after each change. LoadState stands between the store and the list and gets the
 * loading, error and empty views, and the selected kind decides how a row is drawn.
 */
import type { ReactElement } from 'react'
import { Select } from '@/account/shared/Select'
import { RowsSkeleton } from '@/account/transactions/RowsSkeleton'
import { Globals } from '@/base/Globals'
import { PagedResource } from '@/base/PagedResource'
import { today } from '@/base/today'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { presenter } from '@/ui/binding/presenter'
import { DateRangePicker } from '@/ui/controls/fields/DateRangePicker'
import { LoadMore } from '@/ui/feedback/LoadMore'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { PageList } from '@/ui/layout/PageList'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { archiveStore, OldRecord } from './archiveStore'
import { OldRecordsPM } from './OldRecordsPM'

export interface OldRecordKind {
  value: string
  label: TranslationKey
  /**
   * Used for the loading skeleton and as the list's estimate. A row may turn out taller, as a bet
   * card does when its details are opened.
   */
  rowHeight: number
  /**
   * The key is for rows that hold state; a row without state can ignore it.
   */
  renderRow: (fields: OldRecord['fields'], key: string) => ReactElement
}

interface OldRecordsPageProps {
  records: (typeof archiveStore)[keyof typeof archiveStore]
  /**
   * Must not be empty, because the page cannot draw without a selected kind.
   */
  kinds: readonly OldRecordKind[]
}

/** What the two archive screens share: the choice of kind and period above a list. */
export const OldRecordsPage = presenter<OldRecordsPageProps, OldRecordsPM>(
  OldRecordsPM,
  function OldRecordsPage(props) {
    const { pm, records, kinds } = props
    // The lookup succeeds because the selection starts as the first kind and changes only through
    // the Select, whose items come from the same kinds.
    const { rowHeight, renderRow } = kinds.find(({ value }) => value === pm.selected)!
    // The migrated records arrive in one load and the historical ones page by page. Only the
    // latter get a footer and load more when the end of the list comes near.
    const pages = records instanceof PagedResource ? records : undefined
    // The list is keyed by the kind, so another kind starts a new list with its own row height and
    // from the top.
    return (
      <AccountPage kind="bare" title="overview.archive">
        <ThemedView style={styles.filters}>
          <Select
            label={Globals.translate('transactions.archive.kind')}
            hidesLabel
            items={kinds.map(({ value, label }) => ({ value, label: Globals.translate<string>(label) }))}
            value={pm.selected}
            onChange={(kind) => void pm.onChangeType(kind)}
          />
          <DateRangePicker
            dateRange={pm.dateRangeFilter}
            onDateRangeChange={(range) => void pm.onDateRangeFilterChange(range)}
            minDate={today().subtract(2, 'year')}
            maxDate={today()}
            lifetimeRangeSupport
          />
        </ThemedView>
        <LoadState<readonly OldRecord[]>
          of={records}
          loading={<RowsSkeleton rowHeight={rowHeight} />}
          errorTitle={Globals.translate('transactions.not_loaded')}
          empty={<StatusBlock icon="history" title={Globals.translate('transactions.general.empty_data_message')} />}
        >
          {(rows) => (
            <PageList
              key={pm.selected}
              data={rows}
              keyExtractor={({ key }) => key}
              renderItem={({ item }) => renderRow(item.fields, item.key)}
              estimatedItemSize={rowHeight}
              onEndReached={pages?.loadMore}
              onEndReachedThreshold={0.5}
              ListFooterComponent={pages && <LoadMore of={pages} />}
              tabIndex={0}
            />
          )}
        </LoadState>
      </AccountPage>
    )
  },
)

const styles = createStyle({ filters: { margin: 8, gap: 8 } })
