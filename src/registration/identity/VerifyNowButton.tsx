import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Globals } from '@/base/Globals'
import { registrationStore } from '@/registration/store/registrationStore'
import { headerStrips } from '@/session/account/headerStrips'
import { placeholder } from '@/ui/lazy/placeholder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'
import { verifyNowStore } from './verifyNowStore'

/** The row under the header of an unverified account. */
export const VerifyNowButton = observer(function VerifyNowButton() {
  const { idCheck } = registrationStore
  useEffect(() => (idCheck ? headerStrips.note('verify') : undefined), [idCheck])
  // This feature starts after the header, and only then takes the settings.
  if (!registrationStore.registrationSettings) return placeholder(44)
  if (!idCheck) return null
  const { loading, onClick } = verifyNowStore
  return (
    <ThemedButton
      disabled={loading}
      aria-busy={loading}
      onPress={() => void onClick()}
      style={[styles.row, loading && styles.busy]}
    >
      <ThemedEntypoIcon name="id-card" size={20} style={styles.icon} />
      <ThemedText style={[styles.label, Globals.Features('verifyButton.border') && styles.bordered]}>
        {Globals.translate('registration.autodoc.verify_now')}
      </ThemedText>
    </ThemedButton>
  )
})

const styles = createStyle({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    backgroundColor: '@dark5',
  },
  busy: { opacity: 0.6 },
  icon: { color: '@goldText' },
  label: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  bordered: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderWidth: 2,
    borderRadius: 6,
    borderColor: '@verifyNowButtonBorder',
  },
})
