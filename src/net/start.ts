import { onLogin, onLogout } from '@/base/lifecycle'
import { core } from '@/core'
import { onMessage } from './accountStreaming'
import { segmentStore } from './segmentStore'

export function start(): void {
  core.accountWS.onMessage = onMessage
  onLogin.add(() => segmentStore.fetch())
  onLogout.add(() => segmentStore.fetch())
}
