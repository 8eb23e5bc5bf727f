import { useRef, type ComponentRef } from 'react'
import { ScrollView, type ScrollViewProps } from 'react-native'
import { useStartAtTop } from '@/ui/binding/PageContext'

export function PageScrollView(props: ScrollViewProps) {
  const view = useRef<ComponentRef<typeof ScrollView>>(null)
  useStartAtTop(() => view.current?.scrollTo({ x: 0, y: 0, animated: false }))
  return <ScrollView {...props} ref={view} />
}
