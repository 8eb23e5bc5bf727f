import { useEffect, useState, type ReactNode } from 'react'

const noticeDelay = 3000

/** Mounted while something is out of reach. Most outages end before anyone could read a notice. */
export function Outage({ children }: { children: ReactNode }) {
  const [isShown, setIsShown] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(true), noticeDelay)
    return () => clearTimeout(timer)
  }, [])
  return isShown ? children : null
}
