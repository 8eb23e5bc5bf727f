import { LegendList, type LegendListProps, type LegendListRef } from '@legendapp/list/react-native'
import { useImperativeHandle, useRef, type Ref } from 'react'
import { useStartAtTop } from '@/ui/binding/PageContext'

/** The list that fills a page. */
export function PageList<Item>({ ref, ...props }: LegendListProps<Item> & { ref?: Ref<LegendListRef> }) {
  const list = useRef<LegendListRef>(null)
  useImperativeHandle(ref, () => list.current!)
  useStartAtTop(() => void list.current?.scrollToOffset({ offset: 0, animated: false }))
  return <LegendList recycleItems style={fill} {...props} ref={list} />
}

const fill = { flex: 1 }
