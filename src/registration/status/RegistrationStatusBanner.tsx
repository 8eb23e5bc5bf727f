import { useEffect } from 'react'
import { headerStrips } from '@/session/account/headerStrips'
import { registrationProgress } from '@/session/account/registrationProgress'
import { presenter } from '@/ui/binding/presenter'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'
import { RegistrationStatusBannerModel } from './RegistrationStatusBannerModel'

/** Under the header: what the account still lacks, and one action for it. */
export const RegistrationStatusBanner = presenter(
  RegistrationStatusBannerModel,
  function RegistrationStatusBanner({ pm }) {
    const { isBannerOpen } = registrationProgress
    useEffect(() => (isBannerOpen ? headerStrips.note('banner') : undefined), [isBannerOpen])
    if (!isBannerOpen) return null
    const { buttonText, onClick, greenStatus } = pm.action
    return (
      <LiveRegion
        says={registrationProgress.registrationStatusText}
        style={[styles.strip, greenStatus && styles.green]}
      >
        <ThemedEntypoIcon name={greenStatus ? 'check-circle' : 'alert'} size={24} style={styles.icon} />
        <ThemedText style={styles.text}>{registrationProgress.registrationStatusText}</ThemedText>
        {pm.displayButton && (
          <ThemedButton disabled={pm.isResending} hitSlop={5} onPress={() => void onClick()} style={styles.button}>
            <ThemedText style={styles.buttonText}>{buttonText}</ThemedText>
          </ThemedButton>
        )}
      </LiveRegion>
    )
  },
)

const styles = createStyle({
  strip: {
    minHeight: 50,
    paddingHorizontal: 12,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '@lost',
  },
  green: { backgroundColor: '@won' },
  icon: { color: '@white' },
  text: { flex: 1, fontSize: 13, lineHeight: 17, fontWeight: '600' },
  button: {
    minWidth: 100,
    maxWidth: '50%',
    minHeight: 34,
    paddingHorizontal: 10,
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@light1',
  },
  buttonText: { fontSize: 13, lineHeight: 16, fontWeight: '700', textAlign: 'center', color: '@black' },
})
