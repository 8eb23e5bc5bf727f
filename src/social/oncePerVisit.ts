import { appStore } from '@/base/appStore'
import { onLongAbsence } from '@/base/lifecycle'
import { session } from '@/core/session'

/**
 * For the model of a widget, which outlives its page. The result loads once for each opening of the page and each
 * session, however often the widget is mounted. After a long absence it loads again: at once if the page is still on
 * screen, and otherwise when the customer returns to it.
 */
export function oncePerVisit(load: () => Promise<unknown>): () => Promise<void> {
  let loadedFor = ''
  const visit = () => `${appStore.visit.opening} ${session.epoch}`
  const fetch = async () => {
    if (visit() === loadedFor) return
    loadedFor = visit()
    await load()
  }
  onLongAbsence.add(() => {
    const isOnScreen = visit() === loadedFor
    loadedFor = ''
    return isOnScreen ? fetch() : undefined
  })
  return fetch
}
