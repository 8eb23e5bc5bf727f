import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { CriticalRequest, type Outcome } from '@/net/CriticalRequest'
import type { StatusReply } from '@/net/replies/common'
import { accountClassicApi } from '@/net/requests/account'
import { sportsbookApi } from '@/net/sportsbookApi'

const offers = ['offersEmail', 'offersPhone', 'offersSms', 'offerPromotion'] as const
/** No screen shows these, but a save without them would reset them. */
const hidden = ['offersSnailMail', 'infoSms', 'infoNewsletter'] as const

export type ShownCondition = (typeof offers)[number] | 'loginAttemptNotification'
export type Conditions = Partial<Record<ShownCondition | (typeof hidden)[number], boolean>>

export const shownConditions = (): readonly ShownCondition[] =>
  Globals.Features('account.communication.loginAttemptNotification') ? [...offers, 'loginAttemptNotification'] : offers

/** The customer's consents, which the server keeps as conditions. */
class CommunicationPreferencesStore {
  readonly conditions = new Resource(async (): Promise<Conditions> => {
    const { customerConditions } = (await sportsbookApi.getRegistrationStatus()).Result
    if (!customerConditions) throw new TypeError('The reply has no conditions')
    return customerConditions
  })

  private readonly update = new CriticalRequest({
    send: (conditions: Conditions) => accountClassicApi.updateConditions(JSON.stringify(conditions)),
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : 'refused'),
    holds: async (conditions) => (await this.conditions.reload()) && !this.differsFrom(conditions),
  })

  get isSaving(): boolean {
    return this.update.isRunning
  }

  differsFrom(changes: Conditions): boolean {
    const saved = this.conditions.value ?? {}
    return Object.entries(changes).some(([name, value]) => Boolean(value) !== Boolean(saved[name as ShownCondition]))
  }

  async updateCommunicationPreferences(changes: Conditions): Promise<Outcome<StatusReply>> {
    if (!this.conditions.value) return { kind: 'ignored' }
    const all = { ...this.conditions.value, ...changes }
    const outcome = await this.update.run(
      Object.fromEntries([...shownConditions(), ...hidden].map((name) => [name, all[name]])),
    )
    if (outcome.kind === 'confirmed') this.conditions.set(all)
    return outcome
  }
}

export const communicationPreferencesStore = new CommunicationPreferencesStore()
