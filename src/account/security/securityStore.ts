import { runInAction } from 'mobx'
import { Resource } from '@/base/Resource'
import { isDefiniteRefusal } from '@/core/errors'
import { CriticalRequest, type Outcome } from '@/net/CriticalRequest'
import type { StatusReply } from '@/net/replies/common'
import { accountApi } from '@/net/requests/account'
import { accountStore } from '@/session/account/accountStore'

/** A login protection, by its flag on the account. */
export type Protection = 'twoFactorAuthEnabled' | 'strongAuthenticationEnabled'

const verdict = ({ status }: StatusReply) => (status === 'SUCCESS' ? 'confirmed' : 'refused')

/** The requests that change who can get into the account. */
class SecurityStore {
  /** Confirms the flags that `isOn` reads: another device may have changed them since the login. */
  readonly account = new Resource(() => accountStore.restore())

  readonly closure = new CriticalRequest({
    send: (reason: string) => accountApi.closePunterAccount(reason),
    verdict,
    // A session that can still be restored belongs to an open account. One that has ended may have done so by itself.
    holds: () =>
      accountStore.restore().then(
        (login) => login && false,
        (error: unknown) => (isDefiniteRefusal(error) ? 'unknown' : undefined),
      ),
    endsSession: true,
  })

  private readonly change = new CriticalRequest({
    send: (protection: Protection, isOn: boolean) =>
      protection === 'twoFactorAuthEnabled'
        ? accountApi.enableTwoFa(isOn)
        : accountApi.toggleStrongAuthentication(isOn),
    verdict,
    holds: async (protection, isOn) => (await accountStore.restore()) && this.isOn(protection) === isOn,
  })

  isOn = (protection: Protection): boolean => accountStore.account?.[protection] === true

  async set(protection: Protection, isOn: boolean): Promise<Outcome<StatusReply>> {
    const outcome = await this.change.run(protection, isOn)
    const { account } = accountStore
    if (outcome.kind === 'confirmed' && account) runInAction(() => (account[protection] = isOn))
    return outcome
  }
}

export const securityStore = new SecurityStore()
