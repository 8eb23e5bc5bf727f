import { useEffect } from 'react'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'
import { expectedCustomer, STRIPS_KEY } from '@/session/login/expectedCustomer'

const shown = new Set<string>()

/** For the next start, which keeps their place. */
function store(): void {
  const names = [...shown].join()
  storage.setItem(STRIPS_KEY, names).catch((error: unknown) => devWarn('The strips are not remembered', error))
}

/** Notes that a strip stands under the header. */
export function useShownStrip(name: 'verify' | 'banner', isShown: boolean): void {
  useEffect(() => {
    if (!isShown) return undefined
    shown.add(name)
    store()
    return () => {
      shown.delete(name)
      store()
    }
  }, [name, isShown])
}

/** The server has told which strips are still needed. */
export function releaseStrips(): void {
  expectedCustomer.releaseStrips()
  store()
}
