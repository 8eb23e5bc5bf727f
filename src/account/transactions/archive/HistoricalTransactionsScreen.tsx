/*
 * Sets up the archive page for the historical records. A table lists the fields of each kind with
 * the function that writes them, and the kinds, their row heights and their cards are all derived
 * from it. A new field therefore needs only a new entry in the table.
 */
import { dateTimeText as date } from '@/account/shared/dates'
import { LabelledValue } from '@/account/shared/LabelledValue'
import { Globals } from '@/base/Globals'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { archiveStore } from './archiveStore'
import { OldRecordsPage, type OldRecordKind } from './OldRecordsPage'
import { moneyText as money, plainText as text, signedMoneyText as signed } from './oldRecordTexts'

/** Each kind's members after the id, in order, with the way they are written. */
const members = {
  bonus: { createdDate: date, amount: signed, gameRoundStepId: text, transactionReason: text },
  payment: {
    createdDate: date,
    processedDate: date,
    paymentType: text,
    amount: signed,
    paymentProvider: text,
    paymentMethod: text,
    externalTransactionId: text,
    status: text,
  },
  activity: { createdDate: date, type: text, notes: text, ip: text },
  sessions: {
    startDate: date,
    endDate: date,
    reason: text,
    status: text,
    sessionId: text,
    openingBalance: money,
    closingBalance: money,
    ip: text,
  },
  'game-rounds': {
    createdDate: date,
    completedTime: date,
    status: text,
    allBets: money,
    allWins: money,
    provider: text,
    product: text,
    betSlipType: text,
    gameName: text,
  },
  'session-statistics': { totalDeposits: money, totalWithdrawn: money, totalBetsAmount: money, amountWon: money },
}

/**
 * Object.keys keeps the order of the table, so 'bonus' comes first and is selected when the page
 * opens.
 */
const kinds = (Object.keys(members) as (keyof typeof members)[]).map((value): OldRecordKind => {
  // The id is put in front here, which is why the table leaves it out.
  const lines = Object.entries<(value: unknown) => string>({ id: text, ...members[value] })
  // The height follows the number of lines: 'bonus' has four members and the id, so 5 * 28 + 24 =
  // 164, and 'game-rounds' with ten lines gets 304.
  return {
    value,
    label: `transactions.historical.tab.${value}`,
    rowHeight: lines.length * 28 + 24,
    // A missing or malformed field keeps its label and shows an empty value, so cards of one kind
    // have the same number of lines.
    renderRow: (fields) => (
      <Card style={styles.card}>
        {lines.map(([name, write]) => (
          <LabelledValue
            key={name}
            label={Globals.translate(`dictionary.migrateTransaction.${name}`, name)}
            value={write(fields[name])}
          />
        ))}
      </Card>
    ),
  }
})

export const HistoricalTransactionsScreen = () => <OldRecordsPage records={archiveStore.historical} kinds={kinds} />

const styles = createStyle({ card: { paddingHorizontal: 12, paddingVertical: 8 } })
