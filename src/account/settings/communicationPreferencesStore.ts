/*
 * Loads the customer's consents into a shared resource and saves changes to them as one set. A
 * save reads the server's set again, lays the changes over it and sends the result. Where the
 * reply leaves the outcome open, a reload and a comparison decide.
 */
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { CriticalRequest, readAgain, type Outcome } from '@/net/CriticalRequest'
import type { StatusReply } from '@/net/replies/common'
import { accountClassicApi } from '@/net/requests/account'
import { sportsbookApi } from '@/net/sportsbookApi'

const offers = ['offersEmail', 'offersPhone', 'offersSms', 'offerPromotion'] as const

/** Sent back as they are, as a server may take a consent that is left out for withdrawn. */
const hidden = ['offersSnailMail', 'infoSms', 'infoNewsletter']

export type ShownCondition = (typeof offers)[number] | 'loginAttemptNotification'
export type Conditions = Partial<Record<ShownCondition, boolean>>

export const shownConditions = (): readonly ShownCondition[] =>
  Globals.Features('account.communication.loginAttemptNotification') ? [...offers, 'loginAttemptNotification'] : offers

async function fetchConditions(): Promise<Conditions> {
  const { customerConditions } = await sportsbookApi.getRegistrationStatus()
  if (!customerConditions) throw new TypeError('The reply has no conditions')
  return customerConditions
}

/** The customer's consents, which the server keeps as conditions. */
class CommunicationPreferencesStore {
  readonly conditions = new Resource(fetchConditions)

  private readonly update = new CriticalRequest({
    send: async (changes: Conditions) => {
      // When this reading yields nothing, the known names get undefined, which JSON.stringify
      // drops, so only the changes are sent.
      const saved: Readonly<Record<string, boolean | undefined>> = (await readAgain(this.conditions)) ?? {}
      const known = [...shownConditions(), ...hidden].map((name) => [name, saved[name]])
      // The changes come last to win over the saved values: a saved true with a change to false
      // goes out as false.
      return accountClassicApi.updateConditions(JSON.stringify({ ...Object.fromEntries(known), ...changes }))
    },
    // A reply without a status, such as {}, is no refusal but leaves the outcome open.
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : status ? 'refused' : 'unknown'),
    // A failed reload proves nothing, so the comparison has to wait for one that worked.
    holds: async (changes) => (await this.conditions.reload()) && !this.differsFrom(changes),
  })

  get isSaving(): boolean {
    return this.update.isRunning
  }

  differsFrom(changes: Conditions): boolean {
    const saved = this.conditions.value ?? {}
    // A consent missing from the saved set counts as not given, so a change to false does not
    // differ from it.
    return Object.entries(changes).some(([name, value]) => value !== Boolean(saved[name as ShownCondition]))
  }

  async updateCommunicationPreferences(changes: Conditions): Promise<Outcome<StatusReply>> {
    const outcome = await this.update.run(changes)
    if (outcome.kind === 'confirmed') {
      this.conditions.set({ ...this.conditions.value, ...changes })
      // For those that another device has changed since.
      void this.conditions.reload()
    }
    return outcome
  }
}

export const communicationPreferencesStore = new CommunicationPreferencesStore()
