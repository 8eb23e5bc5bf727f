import { reaction } from 'mobx'
import { useEffect, useEffectEvent } from 'react'
import { connectivityStore } from '@/base/connectivityStore'

/** Repeats a load whose failure is on screen as soon as the network is back. */
export function useRetryOnline(retry: (() => unknown) | undefined): void {
  const repeat = useEffectEvent(() => retry?.())
  useEffect(
    () =>
      reaction(
        () => connectivityStore.isOnline,
        (isOnline) => isOnline && repeat(),
      ),
    [],
  )
}
