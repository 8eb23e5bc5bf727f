import { Button, type ButtonProps } from '@/ui/controls/Button'
import { CloseButton } from '@/ui/controls/IconButton'
import { StatusBlock, type StatusBlockProps } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView } from '@/ui/theme/themed'

export interface ResultViewProps extends Pick<StatusBlockProps, 'icon' | 'title' | 'text'> {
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
export const CloseIcon = ({ onPress }: { onPress: () => void }) => (
  <CloseButton style={styles.close} onPress={onPress} />
)

const styles = createStyle({
  status: { paddingBottom: 24 },
  button: { marginHorizontal: 16, marginBottom: 24 },
  close: { position: 'absolute', top: 4, right: 4 },
})
