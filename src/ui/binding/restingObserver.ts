import { observer } from 'mobx-react-lite'
import { use, useRef, type ReactNode } from 'react'
import { PageContext } from './PageContext'

/**
 * An observer for live data. While its page is hidden beneath another, it keeps what it has drawn and observes nothing.
 * The view must not use hooks.
 */
export const restingObserver = <Props extends object>(view: (props: Props) => ReactNode) =>
  observer(function Resting(props: Props) {
    const drawn = useRef<ReactNode>(undefined)
    if (use(PageContext) || drawn.current === undefined) drawn.current = view(props)
    return drawn.current
  })
