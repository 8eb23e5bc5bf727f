/*
 * Builds a label and a formatted time from the account, and sets them as one joined line or as two
 * stacked ones. Without an account it renders nothing.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { accountStore } from '@/session/account/accountStore'
import { displayTime } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

interface LastLoginTimeProps {
  /** Label and time side by side instead of stacked. */
  singleRow?: boolean
  /**
   * Placed ahead of the lines, in the same row or stack.
   */
  children?: ReactNode
}

/** The previous login time, so that customers notice a login that was not theirs. */
export const LastLoginTime = observer(function LastLoginTime({ singleRow, children }: LastLoginTimeProps) {
  const { account } = accountStore
  if (!account) return null
  const { lastLoginTime } = account
  // A missing time becomes an empty string, so the stacked form keeps its two text elements.
  const lines = [
    Globals.translate('header.last_login'),
    lastLoginTime ? displayTime(lastLoginTime).format(Globals.Features('dateTimeFormat')) : '',
  ]
  // The lines have a fixed order, so their place in the list can serve as the key.
  return (
    <ThemedView style={singleRow && styles.row}>
      {children}
      {(singleRow ? [lines.join(' ')] : lines).map((line, place) => (
        <ThemedText key={place} numberOfLines={1} style={styles.text}>
          {line}
        </ThemedText>
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { flexDirection: 'row' },
  text: { fontSize: 10, lineHeight: 14, color: '@headerLastLoginTime' },
})
