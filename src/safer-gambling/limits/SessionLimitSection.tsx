import { Globals } from '@/base/Globals'
import { Paragraph, SaveChangesButton, Section } from '@/safer-gambling/parts/sectionParts'
import { presenter } from '@/ui/binding/presenter'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { SessionLimitSectionPM } from './SessionLimitSectionPM'

export const SessionLimitSection = presenter(SessionLimitSectionPM, function SessionLimitSection({ pm }) {
  const label = Globals.translate('self_exclusion.text.play_no_longer')
  return (
    <Section title="self_exclusion.session_limit">
      {Globals.Features('account.accountExclusions.sessionTimeLimitText') && (
        <Paragraph>{Globals.translate('self_exclusion.text.session_time_limit_disclaimer')}</Paragraph>
      )}
      <Paragraph bold>{label}</Paragraph>
      <ThemedView style={styles.row}>
        <ThemedView style={styles.picker}>
          <ThemedPicker
            accessibilityLabel={label}
            selectedValue={pm.sessionLimit}
            frameStyle={styles.frame}
            textColor={
              desiredSkinTheme[
                pm.sessionLimit ? 'textInputWithLabelAndEndPlaceholderInputText' : 'sessionLimitTextInputPlaceHolder'
              ]
            }
            onValueChange={(value) => pm.onSessionLimitChange(String(value))}
          >
            <ThemedPickerItem label={Globals.translate('betslip.please_select')} value="" />
            {pm.sessionOptions.map((option) => (
              <ThemedPickerItem key={option.value} {...option} />
            ))}
          </ThemedPicker>
        </ThemedView>
        <ThemedView style={styles.text}>
          <Paragraph>{Globals.translate('self_exclusion.text.minutes_in_session')}</Paragraph>
        </ThemedView>
      </ThemedView>
      <SaveChangesButton disabled={!pm.sessionLimit || pm.isTooHigh} onPress={pm.onSave} />
    </Section>
  )
})

const styles = createStyle({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picker: { flex: 1, minWidth: 164 },
  frame: { backgroundColor: '@textInputWithLabelAndEndPlaceholderInputBackground' },
  text: { flex: 1, alignItems: 'flex-end' },
})
