import { useEffect, useState, type ComponentType } from 'react'
import type { SkinProps } from '../config/brandTypes'
import { jurisdictionStore } from '../config/jurisdictionStore'

const secondTry = 1000
const longestPause = 30_000

/** Everything behind the startup screen reads the configuration, so its code comes only once that is settled. */
async function bringStartup(pause = secondTry): Promise<ComponentType> {
  try {
    return (await import('./StartupScreen')).StartupScreen
  } catch {
    await new Promise((resolve) => setTimeout(resolve, pause))
    return bringStartup(Math.min(pause * 2, longestPause))
  }
}

/** Finds the jurisdiction, and draws nothing before that. */
export function CoreRoot(skin: SkinProps) {
  const [Startup, setStartup] = useState<ComponentType>()
  useEffect(() => {
    // Customers' consoles stay silent, whatever a package has to say.
    if (!__DEV__) console.log = () => {}
    void jurisdictionStore
      .init(skin)
      .then(() => bringStartup())
      .then((component) => setStartup(() => component))
    // Once in the life of the process: a change of jurisdiction restarts it.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [])
  return Startup ? <Startup /> : null
}
