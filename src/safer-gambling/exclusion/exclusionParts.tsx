import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { segmentStore } from '@/net/segmentStore'
import type { Period, PeriodName } from '@/safer-gambling/periods'
import { AdditionalSecurity } from '@/session/login/AdditionalSecurity'
import { loginStore } from '@/session/login/loginStore'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { FieldFrame } from '@/ui/controls/fields/FieldFrame'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { exclusionChoices, type ChoiceBox } from './exclusionChoices'
import { selfExclusion } from './selfExclusion'

export const ChoiceCheckbox = observer(function ChoiceCheckbox({ box, label }: { box: ChoiceBox; label: string }) {
  return (
    <ThemedView style={styles.box}>
      <CheckboxWithLabel
        label={label}
        check={exclusionChoices.ticked.has(box)}
        onPress={() => exclusionChoices.toggle(box)}
        lightText={Globals.Features('account.accountExclusions.checkboxWithLabel.lightText')}
        checkboxAlignTop={box !== 'timeout' && box !== 'deactivation'}
      />
    </ThemedView>
  )
})

/** Only where the operator asks for the answers at an exclusion. */
export const ExclusionQuestions = observer(function ExclusionQuestions() {
  if (!segmentStore.showSecurityQuestions) return null
  const { questions } = selfExclusion
  if (questions.hasFailed && !loginStore.questions) return <PartNotLoaded of={questions} />
  return <AdditionalSecurity autoFocus={false} />
})

interface PeriodFieldProps {
  options: readonly Period[]
  value: PeriodName | undefined
  placeholder: string
  enabled: boolean
  onSelect: (period: PeriodName) => void
}

/** Shows the chosen period and opens the list of them. */
export function PeriodField({ options, value, placeholder, enabled, onSelect }: PeriodFieldProps) {
  const [isOpen, setOpen] = useState(false)
  const chosen = options.find(({ name }) => name === value)
  const title = Globals.translate('self_exclusion.timeout_select_time_period')
  return (
    <>
      <ThemedButton disabled={!enabled} aria-expanded={isOpen} onPress={() => setOpen(true)}>
        <FieldFrame state={enabled ? 'idle' : 'disabled'} style={styles.trigger}>
          <ThemedText style={[styles.text, !(enabled && chosen) && styles.faint]}>
            {chosen?.text ?? placeholder}
          </ThemedText>
          <ThemedEntypoIcon name="chevron-down" size={20} style={styles.faint} />
        </FieldFrame>
      </ThemedButton>
      <ModalBase isDark title={title} isOpen={isOpen} onClose={() => setOpen(false)}>
        <ThemedScrollView contentContainerStyle={Variables.ModalBase.scrollView}>
          <ThemedView role="group" aria-label={title}>
            {options.map((option) => (
              <ThemedButton
                key={option.name}
                accessibilityRole="radio"
                aria-checked={option === chosen}
                style={[styles.option, Variables.TimeoutPeriodOption.container]}
                onPress={() => {
                  onSelect(option.name)
                  setOpen(false)
                }}
              >
                <ThemedText style={styles.text}>{option.text}</ThemedText>
                {option === chosen && <ThemedEntypoIcon name="check" size={20} style={styles.check} />}
              </ThemedButton>
            ))}
          </ThemedView>
        </ThemedScrollView>
      </ModalBase>
    </>
  )
}

const styles = createStyle({
  // Lines the box up with the texts; the control has a padding of its own.
  box: { marginHorizontal: -10, minHeight: 44, justifyContent: 'center' },
  trigger: { paddingHorizontal: 14 },
  text: { flex: 1, fontSize: 16, lineHeight: 22 },
  faint: { color: '@light3' },
  option: {
    minHeight: 52,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@dark1',
  },
  check: { color: '@bc1' },
})
