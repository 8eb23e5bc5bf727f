import { core } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'

/** For buttons that change the slip, which a bet on its way forbids. Read it in an observer. */
export function slipLock() {
  const disabled = core.betslip.placeBetInProgress
  return { disabled, look: disabled && styles.locked }
}

const styles = createStyle({ locked: { opacity: 0.4 } })
