import { useEffect, type ComponentProps } from 'react'
import { Platform } from 'react-native'
import { announce } from '@/platform/screenReader'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** Has phones say the text whenever it changes. In a browser the element needs the role "alert" or "status" too. */
export function useAnnouncement(text: string | undefined): void {
  useEffect(() => {
    if (text) announce(text)
  }, [text])
}

interface LiveRegionProps extends ComponentProps<typeof ThemedView> {
  /** The words that it shows. */
  says: string | undefined
  /** Interrupts what a browser's screen reader is saying. */
  urgent?: boolean
}

/** A screen reader says its words when it appears and when they change. */
export function LiveRegion({ says, urgent, ...view }: LiveRegionProps) {
  useAnnouncement(says)
  return <ThemedView role={urgent ? 'alert' : 'status'} {...view} />
}

/** Has a screen reader say what others see without reading. */
export function Spoken({ text }: { text: string }) {
  useAnnouncement(text)
  return Platform.OS === 'web' ? (
    <ThemedView role="status" style={styles.unseen}>
      <ThemedText>{text}</ThemedText>
    </ThemedView>
  ) : null
}

const styles = createStyle({ unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden' } })
