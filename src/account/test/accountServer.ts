import type { Sandbox } from '@sandbox/server'
import { start } from '@/account/start'
import { start as startRegistration } from '@/registration/start'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, openServer, password, settled } from '@/session/test/server'

/** Gives each test of the file a fresh world and ends its session afterwards. */
export function accountServer() {
  let sandbox: Sandbox
  beforeAll(async () => {
    sandbox = await openServer()
    startRegistration()
    start()
  })
  afterAll(() => sandbox.close())
  afterEach(async () => {
    loginStore.logout()
    await settled()
    sandbox.world.reset()
  })
  return {
    get world() {
      return sandbox.world
    },
    /** Resolves with the server's record of the account. */
    async logIn(username: string) {
      await loginStore.login(username, password)
      await settled()
      answerAlerts()
      return sandbox.world.accounts.find(username)!
    },
    force(
      request: string,
      how: { status?: number; reply?: unknown; drop?: boolean; resent?: boolean; delayMs?: number },
    ) {
      sandbox.world.forced.add({ request, times: 1, ...how })
    },
  }
}
