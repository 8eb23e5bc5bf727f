import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { BonusDetailsSummaryPM } from './BonusDetailsSummaryPM'
import { BonusProgressBar } from './BonusProgressBar'
import type { SummaryField } from './bonusSummary'

/** The dates, texts and conditions of one of the account's bonuses. */
export const BonusDetailsSummary = presenter(BonusDetailsSummaryPM, function BonusDetailsSummary({ pm, minimal }) {
  const { summary, progress } = pm.summary
  return (
    <ThemedView style={styles.summary}>
      <Field field={summary.get('optInDate')} />
      <Field field={summary.get('claimBy')} />
      {!minimal && <Field field={summary.get('initialAmount')} />}
      {Globals.Features('showBonusProgressBar') && <BonusProgressBar entitlement={progress} />}
      {!minimal && <Field field={summary.get('entitlementDetails')} showsLabel />}
      <Field field={summary.get('entitlementConditions')} />
      <Field field={summary.get('details')} showsLabel />
      <Field field={summary.get('conditions')} />
      <Field field={summary.get('reward_conditions')} showsLabel />
    </ThemedView>
  )
})

function Field({ field, showsLabel }: { field: SummaryField | undefined; showsLabel?: boolean }) {
  if (!field) return null
  return (
    <ThemedView>
      {showsLabel && field.label ? <ThemedText style={[styles.text, styles.bold]}>{field.label}</ThemedText> : null}
      {field.value.map((line, index) =>
        typeof line === 'string' ? (
          <ThemedText key={index} style={styles.text}>
            {line}
          </ThemedText>
        ) : (
          <ThemedView key={index} style={styles.condition}>
            <ThemedText style={styles.text}>{line.label}</ThemedText>
            <ThemedText style={[styles.text, styles.bold, styles.value]}>{line.value}</ThemedText>
          </ThemedView>
        ),
      )}
    </ThemedView>
  )
}

const styles = createStyle({
  summary: { gap: 8 },
  text: { fontSize: 14, lineHeight: 20, color: '@mainText' },
  bold: { fontWeight: '700' },
  condition: { paddingVertical: 6, flexDirection: 'row', gap: 12, borderBottomWidth: 1, borderBottomColor: '@dark4' },
  value: { flex: 1, textAlign: 'right' },
})
