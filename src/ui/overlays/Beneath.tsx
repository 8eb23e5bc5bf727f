import { useLayoutEffect, useRef, type ComponentRef } from 'react'
import { Platform, View, type ViewProps } from 'react-native'

interface BeneathProps extends ViewProps {
  covered: boolean
}

/** What an open panel covers. It stays visible around the panel, but out of reach of keyboards and screen readers. */
export function Beneath({ covered, ...props }: BeneathProps) {
  const view = useRef<ComponentRef<typeof View>>(null)
  useLayoutEffect(() => {
    if (Platform.OS === 'web' && view.current) Object.assign(view.current, { inert: covered })
  }, [covered])
  return <View {...props} ref={view} aria-hidden={covered} />
}
