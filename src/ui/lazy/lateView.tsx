import { useEffect, useReducer, type ComponentType, type ReactNode } from 'react'
import { devWarn } from '@/platform/devWarn'

const pause = 3000

export type LateView<Props> = ComponentType<Props> & {
  /** Brings the code ahead, so that the view is there at once when it is first drawn. */
  load: () => Promise<void>
}

/**
 * A view whose code comes when it is first drawn. `waiting` stands in its place until then. Code that can not be brought
 * is asked for again and again; `failure` may say so meanwhile. (React's own `lazy` keeps the
 * first failure for good, and puts off what it suspended for as long as prices keep coming.)
 */
export function lateView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  waiting: ReactNode = null,
  failure?: (retry: () => void) => ReactNode,
): LateView<Props> {
  let View: ComponentType<Props> | undefined
  let hasFailed = false

  async function bring(): Promise<void> {
    try {
      View = await load()
    } catch (error) {
      hasFailed = true
      devWarn('A part of a page could not be loaded', error)
    }
  }

  function LateView(props: Props) {
    const [, redraw] = useReducer((count: number) => count + 1, 0)
    const isMissing = !View
    useEffect(() => {
      if (!isMissing) return undefined
      let timer: ReturnType<typeof setTimeout> | undefined
      let isGone = false
      const keepTrying = async () => {
        await bring()
        if (isGone) return
        redraw()
        if (!View) timer = setTimeout(() => void keepTrying(), pause)
      }
      void keepTrying()
      return () => {
        isGone = true
        clearTimeout(timer)
      }
    }, [isMissing])
    if (View) return <View {...props} />
    return hasFailed && failure ? failure(() => void bring().then(redraw)) : waiting
  }
  return Object.assign(LateView, { load: bring })
}
