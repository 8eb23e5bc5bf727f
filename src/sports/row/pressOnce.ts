import { debounce } from '@/base/debounce'
import { HALF_SECOND, ONE_SECOND } from '@/ui/format/durations'

/** Debounces presses: fires half a second after the last, and at most a second after the first. */
export const pressOnce = (action: () => void): (() => void) => debounce(action, HALF_SECOND, { maxWait: ONE_SECOND })
