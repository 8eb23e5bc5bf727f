import { reaction } from 'mobx'
import { onLongAbsence, onLogin, onLogout } from '@/base/lifecycle'
import { core } from '@/core'
import { onMessage } from './accountStreaming'
import { segmentStore } from './segmentStore'

/** In seconds of use. */
const refreshInterval = 300

export function start(): void {
  core.accountWS.onMessage = onMessage
  // The login and the start have asked for them already.
  onLogin.add(segmentStore.fetchOnce)
  onLogout.add(() => segmentStore.fetch())
  keepSettings()
}

/** Phones keep the app open for days, and the operator must be able to switch a faulty feature off. */
function keepSettings(): void {
  let readAt = 0
  const refresh = () => {
    readAt = core.ticker._elapsedTime
    void segmentStore.refresh()
  }
  onLongAbsence.add(refresh)
  reaction(
    () => core.ticker._elapsedTime - readAt >= refreshInterval,
    (isDue) => isDue && refresh(),
  )
}
