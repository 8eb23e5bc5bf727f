import { onLogin, onLogout } from '@/base/lifecycle'
import { core } from '@/core'
import { onMessage } from './accountStreaming'
import { segmentStore } from './segmentStore'
import { subscriptionManager } from './subscriptionManager'

export function start(): void {
  core.accountWS.onMessage = onMessage
  subscriptionManager.start()
  onLogin.add(() => segmentStore.fetch())
  onLogout.add(() => segmentStore.fetch())
}
