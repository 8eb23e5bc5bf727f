import { Globals } from '@/base/Globals'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'

export interface EmptyContentMessageProps {
  /** From the content service. Without one there is nothing to say. */
  message?: string | undefined
  /** Other parts of the page follow. */
  small?: boolean
  onRetry?: (() => void) | undefined
}

/** Stands where events would, while there are none. */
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
