import { useEffect, useEffectEvent, useState, type ReactNode } from 'react'

const noticeDelay = 3000

interface OutageProps {
  /** Asks once more before the notice shows; the parent unmounts it if the outage is over. */
  check?: () => Promise<unknown>
  children: ReactNode
}

/** Mounted while something is out of reach. Most outages end before anyone could read a notice. */
export function Outage({ check, children }: OutageProps) {
  const [isShown, setIsShown] = useState(false)
  const show = useEffectEvent(async () => {
    if (check) await check()
    setIsShown(true)
  })
  useEffect(() => {
    const timer = setTimeout(() => void show(), noticeDelay)
    return () => clearTimeout(timer)
  }, [])
  return isShown ? children : null
}
