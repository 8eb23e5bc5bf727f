/*
 * Offers the notification setting as a switch whose state lives entirely in `inboxStore`. A flip
 * asks the store to update, and the switch shows whatever the store then reports.
 */
import { observer } from 'mobx-react-lite'
import { inboxStore } from '@/session/account/inboxStore'
import { Switch } from '@/ui/controls/Switch'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

/**
 * It has to be an observer: the permission and the disabled flag are read during render, and no
 * local copy would otherwise bring a change to the screen.
 */
export const NotificationSwitchRow = observer(function NotificationSwitchRow() {
  return (
    <ThemedView style={styles.row}>
      <ThemedEntypoIcon name="notification" size={16} style={styles.icon} />
      <ThemedText style={styles.label}>Notifications</ThemedText>
      <Switch
        accessibilityLabel="Notifications"
        value={inboxStore.hasPermissions()}
        disabled={inboxStore.notificationsDisabled}
        onValueChange={(isOn) => void inboxStore.updateNotificationSettings(isOn)}
      />
    </ThemedView>
  )
})

const styles = createStyle({
  row: {
    height: 50,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '@notificationViewBackground',
  },
  icon: { color: '@goldText' },
  label: { flex: 1, fontSize: 12, lineHeight: 16, color: '@white' },
})
