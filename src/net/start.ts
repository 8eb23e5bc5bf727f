import { onBooted, onLogin, onLogout } from '@/base/lifecycle'
import { core } from '@/core'
import { onMessage } from './accountStreaming'
import { priceLadder } from './priceLadder'
import { segmentStore } from './segmentStore'

export function start(): void {
  core.accountWS.onMessage = onMessage
  onBooted.add(priceLadder.load)
  // The login and the start have asked for them already.
  onLogin.add(segmentStore.fetchOnce)
  onLogout.add(() => segmentStore.fetch())
}
