import { HALF_SECOND, ONE_SECOND } from '@/ui/format/utils'

/** Debounces presses: fires half a second after the last, and at most a second after the first. */
export function pressOnce(action: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  let first: number | undefined
  return () => {
    const now = Date.now()
    first ??= now
    clearTimeout(timer)
    timer = setTimeout(
      () => {
        first = undefined
        action()
      },
      Math.min(HALF_SECOND, first + ONE_SECOND - now),
    )
  }
}
