import { runInAction } from 'mobx'
import { CriticalRequest } from '@/net/CriticalRequest'
import type { StatusReply } from '@/net/replies/common'
import { accountApi } from '@/net/requests/account'
import { accountStore } from '@/session/account/accountStore'

/** A login protection, by its flag on the account. */
export type Protection = 'twoFactorAuthEnabled' | 'strongAuthenticationEnabled'

const verdict = ({ status }: StatusReply) => (status === 'SUCCESS' ? 'confirmed' : 'refused')
const reload = async () => (await accountStore.restore()) !== undefined

/** The requests that change who can get into the account. */
export class SecurityStore {
  readonly closure = new CriticalRequest({
    send: (reason: string) => accountApi.closePunterAccount(reason),
    verdict,
    reload,
  })

  private readonly change = new CriticalRequest({
    send: (protection: Protection, isOn: boolean) =>
      protection === 'twoFactorAuthEnabled'
        ? accountApi.enableTwoFa(isOn)
        : accountApi.toggleStrongAuthentication(isOn),
    verdict,
    reload,
  })

  isOn = (protection: Protection): boolean => accountStore.account?.[protection] === true

  /** `reason` is the server's own text, if it gave one. Undefined when there is nothing to report. */
  async set(protection: Protection, isOn: boolean): Promise<{ isSaved: boolean; reason?: string } | undefined> {
    const outcome = await this.change.run(protection, isOn)
    if (outcome.kind === 'ignored') return undefined
    if (outcome.kind === 'refused') return { isSaved: false, reason: outcome.refusal.value }
    if (outcome.kind === 'unknown') return { isSaved: outcome.isReloaded && this.isOn(protection) === isOn }
    const { account } = accountStore
    if (account) runInAction(() => (account[protection] = isOn))
    return { isSaved: true }
  }
}

export const securityStore = new SecurityStore()
