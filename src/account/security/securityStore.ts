import { runInAction } from 'mobx'
import { resultAfterReload, type SaveResult } from '@/account/shared/saveResult'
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

  async set(protection: Protection, isOn: boolean): Promise<SaveResult> {
    const outcome = await this.change.run(protection, isOn)
    if (outcome.kind === 'ignored') return outcome
    if (outcome.kind === 'refused') return { kind: 'failed', reason: outcome.refusal.value }
    if (outcome.kind === 'unknown') return resultAfterReload(outcome.isReloaded, this.isOn(protection) === isOn)
    const { account } = accountStore
    if (account) runInAction(() => (account[protection] = isOn))
    return { kind: 'saved' }
  }
}

export const securityStore = new SecurityStore()
