import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { LiveRegion } from './LiveRegion'

export interface StatusBlockProps {
  icon: IconProps['name']
  /** What is missing or failed, in plain words; never just a code. */
  title: string
  /** What will appear here, or what the customer can do. */
  text?: string
  /** Set for error states. The button is busy until the result has settled. */
  onRetry?: () => unknown
  style?: ThemedStyleProp
  titleStyle?: ThemedStyleProp
  textStyle?: ThemedStyleProp
}

/** The empty or error state, shown in place of content. */
export function StatusBlock({ icon, title, text, onRetry, style, titleStyle, textStyle }: StatusBlockProps) {
  const [isTrying, setIsTrying] = useState(false)
  const retry = async () => {
    setIsTrying(true)
    await onRetry?.()
    setIsTrying(false)
  }
  return (
    <LiveRegion
      says={[title, text].filter(Boolean).join('. ')}
      testID={onRetry && 'error-state'}
      style={[styles.block, style]}
    >
      <ThemedView style={styles.circle}>
        <ThemedEntypoIcon name={icon} size={36} style={styles.icon} />
      </ThemedView>
      <ThemedText style={[styles.title, titleStyle]}>{title}</ThemedText>
      {text ? <ThemedText style={[styles.text, textStyle]}>{text}</ThemedText> : null}
      {onRetry && (
        <Button
          label={Globals.translate('forms.try_again', 'Try again')}
          icon="retry"
          busy={isTrying}
          onPress={() => void retry()}
          style={styles.retry}
        />
      )}
    </LiveRegion>
  )
}

const styles = createStyle({
  block: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 64 },
  circle: {
    width: 88,
    height: 88,
    borderRadius: 44,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@dark1',
  },
  icon: { color: '@bc1' },
  title: { marginTop: 20, fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center', color: '@white' },
  text: { marginTop: 6, maxWidth: 260, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  retry: { marginTop: 20, width: 180 },
})
