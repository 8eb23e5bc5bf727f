import { iconSource } from '@/ui/icons/iconNames'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Screens, type InnerPageProps } from './SaferGamblingPM'

const entries = [
  [Screens.SAFER_GAMBLING, iconSource('shield-check'), 'We are committed to endorsing safer gambling'],
  [
    Screens.DEPOSIT_LIMIT,
    iconSource('wallet'),
    'Limit the amount you want to deposit over 24 hours, or up to 30 days..',
  ],
  [
    Screens.REALITY_CHECK,
    iconSource('stopwatch'),
    'When gaming, you can set a length of time you’d like to play for and get a reminder when that time is up.',
  ],
  [Screens.TIMEOUT, iconSource('hourglass'), 'Take a break from our products, whether its one day or 6 weeks.'],
  [
    Screens.SELF_EXCLUSION,
    iconSource('lock'),
    'If you want to stop betting completely, you can block access to your account',
  ],
  [Screens.GAMSTOP, '@gamstop_vertical', 'Find our more information about GAMSTOP.'],
] as const

export function AccountSafetyMenu({ parentPm }: InnerPageProps) {
  return (
    <Card style={styles.card}>
      {entries.map(([screen, image, text], index) => (
        <ThemedButton
          key={screen}
          style={[styles.row, index > 0 && styles.line]}
          onPress={() => parentPm.setScreen(screen)}
        >
          <ThemedImage source={image} style={styles.image} />
          <ThemedView style={styles.texts}>
            <ThemedText style={styles.label}>{screen}</ThemedText>
            <ThemedText style={styles.text}>{text}</ThemedText>
          </ThemedView>
          <ThemedEntypoIcon name="chevron-right" size={16} style={styles.text} />
        </ThemedButton>
      ))}
    </Card>
  )
}

const styles = createStyle({
  card: { marginTop: 8 },
  row: { padding: 12, flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { borderTopWidth: 1, borderTopColor: '@dark4' },
  image: { width: 24, height: 24, tintColor: '@goldText' },
  texts: { flex: 1, gap: 2 },
  label: { fontSize: 14, lineHeight: 18, fontWeight: '700' },
  text: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
