import { useEffect, type ComponentProps } from 'react'
import { announce } from '@/platform/screenReader'
import { ThemedView } from '@/ui/theme/themed'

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
