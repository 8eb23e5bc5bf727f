import { observer } from 'mobx-react-lite'
import { legName } from '@/core/betslip/legName'
import type { SocialBetPart } from '@/core/social/SocialBet'
import { socialStyles } from '@/social/socialStyles'
import { dateFormatter } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

interface SocialBetPartRowProps {
  part: SocialBetPart
  fromChatRoom?: boolean | undefined
}

export const SocialBetPartRow = observer(function SocialBetPartRow({ part, fromChatRoom }: SocialBetPartRowProps) {
  const time = part.event?.eventTime ? dateFormatter(part.event.eventTime) : ''
  const detail = [socialStyles.detail, fromChatRoom && styles.smallDetail]
  return (
    <ThemedView style={styles.leg}>
      <ThemedView style={socialStyles.row}>
        <ThemedText style={[socialStyles.bold, socialStyles.grow, fromChatRoom && styles.smallName]}>
          {/* With the current line, which is the one that a copy gets. */}
          {part.selection ? legName(part.selection) : part.selectionName}
        </ThemedText>
        <ThemedText style={[socialStyles.bold, part.suspended && styles.suspended]}>{part.odds}</ThemedText>
      </ThemedView>
      <ThemedView style={socialStyles.row}>
        <ThemedText style={[detail, socialStyles.grow]}>{part.marketName}</ThemedText>
        {!fromChatRoom && <ThemedText style={detail}>{time}</ThemedText>}
      </ThemedView>
      <ThemedText style={[detail, styles.event]}>{part.eventName}</ThemedText>
      {fromChatRoom && <ThemedText style={detail}>{time}</ThemedText>}
    </ThemedView>
  )
})

const styles = createStyle({
  leg: { marginHorizontal: 12, paddingVertical: 8, borderBottomWidth: 1, borderBottomColor: '@dark4' },
  event: { color: '@bc1' },
  suspended: { color: '@light3' },
  smallName: { fontSize: 12, lineHeight: 18 },
  smallDetail: { fontSize: 11, lineHeight: 15 },
})
