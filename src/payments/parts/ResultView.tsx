import { Globals } from '@/base/Globals'
import { Button, type ButtonProps } from '@/ui/controls/Button'
import { StatusBlock, type StatusBlockProps } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedScrollView } from '@/ui/theme/themed'

interface ResultViewProps extends Pick<StatusBlockProps, 'icon' | 'title' | 'text'> {
  button?: ButtonProps | undefined
  /** Adds a close icon. */
  onClose?: () => void
}

/** A result or a blocking notice in place of a form. */
export function ResultView({ button, onClose, ...status }: ResultViewProps) {
  return (
    <ThemedScrollView>
      <StatusBlock {...status} style={styles.status} />
      {button && <Button {...button} style={styles.button} />}
      {onClose && <CloseIcon onPress={onClose} />}
    </ThemedScrollView>
  )
}

/** In the top right corner of its parent. */
export function CloseIcon({ onPress }: { onPress: () => void }) {
  return (
    <ThemedButton accessibilityLabel={Globals.translate('forms.close')} style={styles.close} onPress={onPress}>
      <ThemedEntypoIcon name="close" size={22} style={styles.closeIcon} />
    </ThemedButton>
  )
}

const styles = createStyle({
  status: { paddingBottom: 24 },
  button: { marginHorizontal: 16, marginBottom: 24 },
  close: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closeIcon: { color: '@white' },
})
