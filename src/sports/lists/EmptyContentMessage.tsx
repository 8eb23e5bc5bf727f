import { Globals } from '@/base/Globals'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'

interface EmptyContentMessageProps {
  /** From the CMS. Without one, no message is shown. */
  message?: string | undefined
  /** For use above other page content. */
  small?: boolean
  onRetry?: (() => unknown) | undefined
}

/** The empty state of an event list. */
export function EmptyContentMessage({ message, small, onRetry }: EmptyContentMessageProps) {
  if (!message) return null
  return (
    <StatusBlock
      icon="calendar"
      title={Globals.translate('live_events.empty')}
      text={message}
      onRetry={onRetry}
      style={small && styles.small}
    />
  )
}

const styles = createStyle({ small: { paddingVertical: 32 } })
