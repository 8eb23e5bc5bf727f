import { useEffect, useState, type ComponentType } from 'react'
import type { SkinProps } from '@/config/brandTypes'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { Backoff } from '@/core/Backoff'
import { devWarn } from '@/platform/devWarn'

/**
 * Determines the jurisdiction, then loads the startup screen. Everything behind that screen reads the configuration, so
 * its code loads only afterwards. In a browser the page itself (`public/index.html`) says when that code is missing.
 */
export function CoreRoot(skin: SkinProps) {
  const [Startup, setStartup] = useState<ComponentType>()

  useEffect(() => {
    // Silences third-party console output in production.
    // oxlint-disable-next-line no-console
    if (!__DEV__) console.log = () => {}

    const backoff = new Backoff()
    const loadStartup = async (): Promise<void> => {
      try {
        const { startUp, StartupScreen } = await import('./StartupScreen')
        void startUp()
        setStartup(() => StartupScreen)
      } catch (error) {
        devWarn('The startup screen could not be loaded', error)
        setTimeout(() => void loadStartup(), backoff.next())
      }
    }
    void jurisdictionStore.init(skin).then(loadStartup)
    // Once per process: a change of jurisdiction restarts it.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [])

  return Startup ? <Startup /> : null
}
