import { createContext, useRef, useState, type ComponentRef } from 'react'
import { ScrollView, type HostInstance, type ScrollViewProps } from 'react-native'

type Scroll = ComponentRef<typeof ScrollView>

/** Brings a part that has just opened into view, for which its top may rise to that of the page. */
export const RevealContext = createContext((_part: HostInstance | null) => {})

function reveal(scroll: Scroll | null, part: HostInstance | null): void {
  part?.measureInWindow((_x, top, _width, height) =>
    scroll?.measureInWindow((_left, start, _room, room) =>
      scroll.getInnerViewRef()?.measureInWindow((_start, contentTop) => {
        const hidden = Math.min(top + height - (start + room), top - start)
        if (hidden > 0) scroll.scrollTo({ y: start - contentTop + hidden, animated: false })
      }),
    ),
  )
}

export function PageScrollView({ children, ...props }: ScrollViewProps) {
  const view = useRef<Scroll>(null)
  const [revealPart] = useState(() => (part: HostInstance | null) => reveal(view.current, part))
  return (
    <ScrollView {...props} ref={view}>
      <RevealContext value={revealPart}>{children}</RevealContext>
    </ScrollView>
  )
}
