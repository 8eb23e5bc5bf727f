import { session } from '@/core/session'
import type { AlertButton } from './showAlert'

/**
 * What one customer was asked must not act for the next. Says whether the alert still holds: one that a visitor has read
 * always does.
 */
export function askedOf(buttons: readonly AlertButton[]): () => boolean {
  const isForAnyone = !session.isLoggedIn || buttons.some(({ outlastsSession }) => outlastsSession)
  return isForAnyone ? () => true : session.mark()
}
