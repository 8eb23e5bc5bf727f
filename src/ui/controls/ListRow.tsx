/*
 * Draws one row of a menu: an optional icon, the label, an optional end part and a chevron. The
 * whole row is a single pressable, and `onPress` reaches it with the remaining props.
 */
import type { ReactNode } from 'react'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'

interface ListRowProps {
  label: string
  onPress: () => void
  icon?: IconProps['name']
  /** Shown before the chevron: a value or a badge. */
  end?: ReactNode
  /** The last row of a card has no separator. */
  last?: boolean
}

/** A menu row that navigates. */
export function ListRow({ label, icon, end, last, ...props }: ListRowProps) {
  // The separator is drawn by each row below itself, so the caller has to mark the last one.
  return (
    <ThemedButton {...props} style={[styles.row, !last && styles.line]}>
      {icon && <ThemedEntypoIcon name={icon} size={20} style={styles.icon} />}
      <ThemedText numberOfLines={2} style={styles.label}>
        {label}
      </ThemedText>
      {end}
      <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
    </ThemedButton>
  )
}

/**
 * The label takes all free width, which pushes the end part and the chevron to the right edge. Its
 * two lines of 18 make 36 and still fit the minimum height of 44.
 */
const styles = createStyle({
  row: { minHeight: 44, paddingLeft: 12, paddingRight: 14, flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { borderBottomWidth: 1, borderBottomColor: '@dark4' },
  icon: { color: '@goldText' },
  label: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '500', color: '@white' },
  chevron: { color: '@light2' },
})
