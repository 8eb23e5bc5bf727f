import { useEffect } from 'react'
import type { Loadable } from '@/base/Resource'
import { session } from '@/core/session'

/** Loads for the next customer what a login has emptied. A screen that stays open would otherwise wait for good. */
export function useReloadAfterLogin(loads: readonly Loadable<unknown>[]): void {
  const needsReload = session.isLoggedIn && loads.some(({ isExpired }) => isExpired)
  useEffect(() => {
    if (!needsReload) return
    // A screen that has just opened loads it in its model, whose effect runs after this one.
    queueMicrotask(() => {
      for (const load of loads) if (load.isExpired) void load.reload()
    })
  })
}
