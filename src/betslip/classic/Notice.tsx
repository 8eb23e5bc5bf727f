/*
 * Shows a message as a coloured bar and passes the same text to an urgent live region, so that it
 * is announced as well as seen. The kind picks both the background and the ink.
 */
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'

interface NoticeProps {
  /** An error stops the bet; a warning asks for a look. */
  kind?: 'error' | 'warning'
  icon?: IconProps['name']
  /**
   * Only a string, because the live region needs the text itself.
   */
  children: string
}

/** A full-width bar with a message. */
export function Notice({ kind = 'warning', icon, children }: NoticeProps) {
  // Icon and text share this colour.
  const ink = kind === 'error' ? styles.errorText : styles.warningText
  return (
    <LiveRegion urgent says={children} style={[styles.bar, styles[kind]]}>
      {icon && <ThemedEntypoIcon name={icon} size={18} style={ink} />}
      <ThemedText style={[styles.text, ink]}>{children}</ThemedText>
    </LiveRegion>
  )
}

export const errorBackground = '#3a0d0d'

/**
 * The keys `error` and `warning` are looked up by `kind`, so a new kind needs its own entry here.
 */
const styles = createStyle({
  bar: { paddingVertical: 10, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 8 },
  error: { backgroundColor: errorBackground },
  warning: { backgroundColor: '@dark5' },
  text: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  errorText: { color: '@down' },
  warningText: { color: '@betslipModalTeaserBetWarningMessageText' },
})
