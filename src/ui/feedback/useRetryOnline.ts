import { reaction } from 'mobx'
import { useEffect, useEffectEvent } from 'react'
import { appStatusStore } from '@/base/appStatusStore'
import { sportWS } from '@/core/stream/sportWS'

/**
 * Repeats a load whose failure is on screen as soon as the network or the server is back, and once more when the price
 * stream is open again: a device says "online" before requests get through. After a server error that neither notices,
 * the next probe that succeeds does it: they come every half minute.
 */
export function useRetryOnline(retry: (() => unknown) | undefined): void {
  const repeat = useEffectEvent(() => retry?.())
  useEffect(
    () =>
      reaction(
        () => (appStatusStore.isReachable ? appStatusStore.answers + Number(sportWS.isConnected()) : -1),
        (signs, before) => signs > before && repeat(),
      ),
    [],
  )
}
