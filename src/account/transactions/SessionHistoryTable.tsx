/*
 * Shows gaming sessions as a wide table, one row for each session under a translated header. The
 * list of columns drives both the header and the cells, so they stay aligned. LoadState picks
 * between placeholder rows, an error, an empty notice and the table.
 */
import { dateTimeText } from '@/account/shared/dates'
import { Globals } from '@/base/Globals'
import type { Loadable } from '@/base/Resource'
import type { GamingSession } from '@/net/replies/account'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { RowsSkeleton } from './RowsSkeleton'

/**
 * Each name is a field of the session and a part of its title's translation key, so renaming one
 * affects both.
 */
const columns = [
  'sessionId',
  'startTime',
  'endTime',
  'openingBalance',
  'closingBalance',
  'deposited',
  'withdrawn',
  'wagered',
  'won',
] as const

/**
 * startTime and endTime are recognised by their ending and formatted as dates. Elsewhere a missing
 * value gives an empty cell, while 0 still reads "0", as ?? replaces only null and undefined.
 */
const cellText = (session: GamingSession, column: (typeof columns)[number]) =>
  column.endsWith('Time') ? dateTimeText(session[column]) : String(session[column] ?? '')

export function SessionHistoryTable({ sessions }: { sessions: Loadable<readonly GamingSession[]> }) {
  // The outer view scrolls down and the inner one sideways. The header sits inside both, so it
  // moves sideways along with its columns.
  return (
    <LoadState
      of={sessions}
      loading={<RowsSkeleton rowHeight={56} />}
      errorTitle={Globals.translate('transactions.sessions.not_loaded')}
      empty={
        <StatusBlock icon="clock" title={Globals.translate('transactions.sessions.empty')} titleStyle={styles.empty} />
      }
    >
      {(rows) => (
        <ThemedScrollView>
          {/* Focusable, so that a keyboard can scroll it sideways. */}
          <ThemedScrollView horizontal tabIndex={0}>
            <ThemedView role="table" style={styles.table}>
              <SessionHistoryRow
                isHeader
                cells={columns.map((column) => Globals.translate(`transaction.session_history.${column}.title`))}
              />
              {rows.map((session) => (
                <SessionHistoryRow key={session.sessionId} cells={columns.map((column) => cellText(session, column))} />
              ))}
            </ThemedView>
          </ThemedScrollView>
        </ThemedScrollView>
      )}
    </LoadState>
  )
}

function SessionHistoryRow({ cells, isHeader }: { cells: readonly string[]; isHeader?: boolean }) {
  // The index is a stable key here, because every row has the same columns in the same order.
  return (
    <ThemedView role="row" style={[styles.row, isHeader && styles.header]}>
      {cells.map((text, column) => (
        <ThemedText key={column} role={isHeader ? 'columnheader' : 'cell'} style={styles.cell}>
          {text}
        </ThemedText>
      ))}
    </ThemedView>
  )
}

/**
 * The fixed width gives nine equal columns of 110 each and makes the table scroll on narrow
 * screens. A row of 55 with its margin of 1 matches the placeholder height of 56.
 */
const styles = createStyle({
  empty: { color: '@noTransactionText' },
  table: { width: 990 },
  row: { minHeight: 55, marginBottom: 1, flexDirection: 'row', alignItems: 'center', backgroundColor: '@dark1' },
  header: { backgroundColor: '@dark3' },
  cell: { flex: 1, padding: 4, fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center' },
})
