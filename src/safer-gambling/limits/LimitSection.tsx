import { observer } from 'mobx-react-lite'
import { TextInputConstants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { Paragraph, SaveChangesButton, Section } from '@/safer-gambling/parts/sectionParts'
import { presenter } from '@/ui/binding/presenter'
import { CheckMark } from '@/ui/controls/Checkbox'
import { PaymentAmountInput } from '@/ui/controls/fields/PaymentAmountInput'
import { TextField } from '@/ui/controls/fields/TextField'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { LimitSectionPM } from './LimitSectionPM'

/** The limits of one group that are in force, and a field to change one of them. */
export const LimitSection = presenter(LimitSectionPM, function LimitSection({ pm, group }) {
  const { title, intro, note, disclaimer, countOf, fieldLabel = title, startsClosed } = group
  const text = Globals.translate<string>
  const isLight = Globals.Features('account.accountExclusions.checkboxWithLabel.lightText')
  return (
    <Section title={title} initiallyActive={!startsClosed}>
      {intro && <Paragraph bold>{text(intro)}</Paragraph>}
      {note && Boolean(Globals.Features(note[1])) && <Paragraph>{text(note[0])}</Paragraph>}
      {pm.currentLimits.map((limit) => (
        <CurrentLimitRow key={limit.key} limit={limit} />
      ))}
      {disclaimer && <Paragraph>{text(disclaimer)}</Paragraph>}
      <ThemedView role="radiogroup" aria-label={text(title)} style={styles.tabs}>
        {pm.limitsTabs.map((tab) => (
          <ThemedButton
            key={tab.id}
            accessibilityRole="radio"
            aria-checked={tab === pm.selectedTab}
            style={styles.tab}
            onPress={() => pm.selectTab(tab.id)}
          >
            <CheckMark checked={tab === pm.selectedTab} />
            <ThemedText style={[styles.tabText, isLight && styles.lightText]}>{text(tab.label)}</ThemedText>
          </ThemedButton>
        ))}
      </ThemedView>
      {countOf ? (
        <TextField
          label={text(fieldLabel)}
          value={pm.input}
          onChangeText={pm.onChange}
          inputMode="numeric"
          returnKeyType={TextInputConstants.returnKeyTypeDone}
          end={<ThemedText style={styles.unit}>{text(countOf)}</ThemedText>}
        />
      ) : (
        <PaymentAmountInput
          label={text(fieldLabel)}
          value={pm.input}
          onChange={pm.onChange}
          placeHolder={Globals.translate('field.label.enter_amount')}
        />
      )}
      <SaveChangesButton disabled={!pm.canSave} onPress={pm.onSave} />
    </Section>
  )
})

const CurrentLimitRow = observer(function CurrentLimitRow({
  limit,
}: {
  limit: LimitSectionPM['currentLimits'][number]
}) {
  const isLight = Globals.Features('limitContainerBackgroundLight')
  const [detail, value] = isLight ? [styles.onLight, styles.onLight] : []
  return (
    <ThemedView style={[styles.limit, isLight && styles.lightLimit]}>
      <ThemedView style={styles.current}>
        <ThemedText style={[styles.detail, detail]}>{limit.labelText}</ThemedText>
        <ThemedText style={[styles.value, value]}>{limit.valueText}</ThemedText>
      </ThemedView>
      {limit.date ? (
        <ThemedView style={styles.since}>
          <ThemedText style={[styles.detail, detail]}>{limit.caption}</ThemedText>
          <ThemedText style={[styles.date, value]}>{limit.date}</ThemedText>
        </ThemedView>
      ) : null}
    </ThemedView>
  )
})

const styles = createStyle({
  tabs: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  tab: {
    flexGrow: 1,
    minHeight: 44,
    marginLeft: -6,
    paddingHorizontal: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  tabText: { fontSize: 14, fontWeight: '600', color: '@checkboxWithLabelText' },
  lightText: { color: '@checkboxWithLabelTextLight' },
  unit: { paddingRight: 14, fontSize: 14, color: '@light3' },
  limit: {
    padding: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 6,
    backgroundColor: '@dark3',
  },
  lightLimit: { backgroundColor: '@light3' },
  onLight: { color: '@black' },
  current: { flex: 1 },
  since: { alignItems: 'flex-end' },
  detail: { fontSize: 12, lineHeight: 16, color: '@light2' },
  value: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  date: { fontSize: 12, lineHeight: 22 },
})
