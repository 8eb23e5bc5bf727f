import type { Sandbox } from '@sandbox/server'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { options } from '@/core/test/fakeBackend'
import { openServer } from '@/session/test/server'
import { start } from '@/social/start'

// The registry imports views, which need a DOM.
jest.mock('@/cms/widgets/widgetRegistry', () => ({ registerWidget: () => {}, registerListWidget: () => {} }))

/** The sandbox with still prices, the core connected to it, and social betting started. */
export async function openSocialServer(): Promise<Sandbox> {
  const sandbox = await openServer()
  sandbox.world.prices = { running: false, perSecond: 0 }
  await core.init({
    ...options,
    domain: `localhost:${sandbox.port}`,
    translate: (key, params) => Globals.translate(key, '', params),
  })
  start()
  return sandbox
}

export async function closeSocialServer(sandbox: Sandbox): Promise<void> {
  core.sportWS.socket.stop()
  core.accountWS.socket.stop()
  await sandbox.close()
}

export const memberOf = ({ world }: Sandbox, username: string) =>
  world.community.memberOf(world.accounts.find(username)!)
