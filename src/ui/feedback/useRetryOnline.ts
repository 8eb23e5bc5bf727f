import { reaction } from 'mobx'
import { useEffect, useEffectEvent } from 'react'
import { appStatusStore } from '@/base/appStatusStore'

/** Repeats a load whose failure is on screen as soon as the network or the server is back. */
export function useRetryOnline(retry: (() => unknown) | undefined): void {
  const repeat = useEffectEvent(() => retry?.())
  useEffect(
    () =>
      reaction(
        () => appStatusStore.isReachable,
        (isReachable) => isReachable && repeat(),
      ),
    [],
  )
}
