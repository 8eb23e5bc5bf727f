import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

interface SectionTitleProps {
  children: string
  /** `modal` is centred; `menu` heads a group of menu rows. */
  kind?: 'page' | 'modal' | 'section' | 'menu'
  style?: ThemedStyleProp
}

export function SectionTitle({ children, kind = 'section', style }: SectionTitleProps) {
  return (
    <ThemedText accessibilityRole="header" style={[styles.title, styles[kind], style]}>
      {children}
    </ThemedText>
  )
}

const styles = createStyle({
  title: { marginHorizontal: 12, color: '@white' },
  page: { marginTop: 16, marginBottom: 8, fontSize: 20, lineHeight: 26, fontWeight: '700' },
  modal: { marginHorizontal: 0, fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center' },
  section: { marginTop: 8, marginBottom: 8, fontSize: 16, lineHeight: 20, fontWeight: '700' },
  menu: {
    marginTop: 12,
    marginBottom: 8,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '600',
    letterSpacing: 0.5,
    textTransform: 'uppercase',
    color: '@light2',
  },
})
