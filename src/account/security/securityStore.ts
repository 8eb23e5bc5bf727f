import { Resource } from '@/base/Resource'
import { NoAnswerError } from '@/core/errors'
import { session } from '@/core/session'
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
  readonly account = new Resource(async () => {
    const account = await session.refresh()
    if (!account) throw new NoAnswerError('The account was not read')
    return account
  })

  readonly closure = new CriticalRequest({
    send: (reason: string) => accountApi.closePunterAccount(reason),
    verdict,
    // A session that can still be restored belongs to an open account. One that has ended may have done so by itself.
    holds: async () => (await session.refresh()) && false,
    endsSession: true,
  })

  readonly change = new CriticalRequest({
    send: (protection: Protection, isOn: boolean) =>
      protection === 'twoFactorAuthEnabled'
        ? accountApi.enableTwoFa(isOn)
        : accountApi.toggleStrongAuthentication(isOn),
    verdict,
    holds: async (protection, isOn) => (await session.refresh()) && this.isOn(protection) === isOn,
  })

  isOn = (protection: Protection): boolean => accountStore.account?.[protection] === true

  async set(protection: Protection, isOn: boolean): Promise<Outcome<StatusReply>> {
    const outcome = await this.change.run(protection, isOn)
    if (outcome.kind === 'confirmed') session.update({ [protection]: isOn })
    return outcome
  }
}

export const securityStore = new SecurityStore()
