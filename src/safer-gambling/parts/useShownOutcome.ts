import { useContext, useEffect } from 'react'
import { selfLimitsStore, type SaveOutcome } from '@/safer-gambling/selfLimitsStore'
import { PageContext } from '@/ui/binding/PageContext'

/** The last save's outcome, for an observer that shows it. While there is no such view, outcomes come as alerts. */
export function useShownOutcome(): SaveOutcome | undefined {
  // A page that stays mounted beneath another must not take that page's outcome away.
  const isOnScreen = useContext(PageContext)
  useEffect(() => (isOnScreen ? selfLimitsStore.showOutcomes() : undefined), [isOnScreen])
  return isOnScreen ? selfLimitsStore.outcome : undefined
}
