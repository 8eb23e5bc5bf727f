import { HALF_SECOND } from '../../ui/utils'

/** Of a double press only the first counts: what was pressed has made way for another button at the same place. */
export function firstPress(): (action: () => void) => void {
  let last = -Infinity
  return (action) => {
    if (Date.now() - last < HALF_SECOND) return
    last = Date.now()
    action()
  }
}
