import { dateTimeText as date } from '@/account/shared/dates'
import { LabelledValue } from '@/account/shared/LabelledValue'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { OldRecordsPage } from './OldRecordsPage'
import { historicalKinds, HistoricalTransactionsPM, type HistoricalKind } from './OldRecordsPM'
import { moneyText as money, plainText as text, signedMoneyText as signed } from './oldRecordTexts'

/** Each kind's members after the id, in order, with the way they are written. */
const members: Record<HistoricalKind, Record<string, (value: unknown) => string>> = {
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

export const HistoricalTransactionsScreen = presenter(
  HistoricalTransactionsPM,
  function HistoricalTransactionsScreen({ pm }) {
    const lines = Object.entries({ id: text, ...members[pm.selected] })
    return (
      <OldRecordsPage
        pm={pm}
        kinds={historicalKinds.map((value) => ({
          value,
          label: Globals.translate(`transactions.historical.tab.${value}`),
        }))}
        rowHeight={lines.length * 28 + 24}
        renderRow={(fields) => (
          <Card style={styles.card}>
            {lines.map(([name, write]) => (
              <LabelledValue
                key={name}
                label={Globals.translate(`dictionary.migrateTransaction.${name}`, name)}
                value={write(fields[name])}
              />
            ))}
          </Card>
        )}
      />
    )
  },
)

const styles = createStyle({ card: { paddingHorizontal: 12, paddingVertical: 8 } })
