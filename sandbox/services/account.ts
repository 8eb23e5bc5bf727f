import { number, record, text } from '@sandbox/http/parameters'
import { refuse } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import type { Account, DisplayPreferences } from '@sandbox/world/accounts/Account'

const done = { status: 'SUCCESS' }

/** How far the account's registration is. */
export const statusOf = ({ registration, conditions }: Account, site: string) => ({
  ...registration,
  documentVerifyUrl: registration.documentVerifyUrl && site + registration.documentVerifyUrl,
  customerConditions: conditions,
})

function changePreferences(preferences: DisplayPreferences, changes: Record<string, unknown>) {
  for (const name of ['language', 'oddsFormat', 'timezone'] as const) {
    const value = changes[name]
    if (typeof value === 'string') preferences[name] = value
  }
  for (const name of ['showBalance', 'acceptAllOddsChange'] as const) {
    const value = changes[name]
    if (typeof value === 'boolean') preferences[name] = value
  }
}

const registrationStatus: Service[] = [
  service({
    name: 'getRegistrationStatus',
    at: 'POST api/getRegistrationStatus',
    session: 'needed',
    answer: ({ session, site }) => ({ Result: statusOf(session.account, site) }),
  }),
  ...(['GET accounts/registration-status', 'GET baseApi/getRegistrationStatus'] as const).map((at) =>
    service({
      name: 'getRegistrationStatus',
      at,
      session: 'needed',
      answer: ({ session, site }) => statusOf(session.account, site),
    }),
  ),
]

export const accountServices: readonly Service[] = [
  ...registrationStatus,
  service({
    name: 'getAccountPreferences',
    at: 'GET baseApi/accounts/preferences',
    session: 'needed',
    answer: ({ session }) => ({ displayPreferences: session.account.preferences }),
  }),
  service({
    name: 'setAccountPreferences',
    at: 'POST baseApi/accounts/preferences',
    session: 'needed',
    reads: { displayPreferences: record },
    answer({ session: { account }, params }) {
      changePreferences(account.preferences, params.displayPreferences ?? {})
      return { displayPreferences: account.preferences }
    },
  }),
  service({
    name: 'resendEmailConfirmationCodeAuthenticated',
    at: 'POST api/resendEmailConfirmationCodeAuthenticated',
    session: 'needed',
    answer({ session, world }) {
      world.accounts.sendLink(session.account, 'confirm-email', world.site)
      return done
    },
  }),
  service({
    name: 'registerDevice',
    at: 'POST accounts/device/register',
    session: 'needed',
    reads: { deviceToken: text, deviceType: text },
    answer({ world, session: { account }, params: { deviceToken } }) {
      if (!deviceToken) return done
      // A phone may get the same token again for its next customer.
      for (const { devices } of world.accounts.all) devices.delete(deviceToken)
      account.devices.add(deviceToken)
      return done
    },
  }),
  service({
    name: 'chatLoad',
    at: 'GET baseApi/chat-load',
    session: 'needed',
    reads: { startIndex: number, fromEpoch: number, maxResults: number },
    answer({ session: { account }, params: { startIndex = 0, fromEpoch = 0, maxResults = 100 } }) {
      const newest = account.messages.toSorted((a, b) => b.timeStamp - a.timeStamp)
      return {
        chatMessageHistory: newest
          .filter(({ timeStamp }) => timeStamp >= fromEpoch)
          .slice(startIndex, startIndex + maxResults),
        unreadMessagesCount: account.messages.filter(({ read }) => !read).length,
      }
    },
  }),
  service({
    name: 'chatLoad',
    at: 'GET api/chatLoad',
    session: 'needed',
    answer: ({ session }) => ({
      Result: { chatHistory: session.account.messages.map(({ subject: _subject, ...message }) => message) },
    }),
  }),
  service({
    name: 'markMessagesAsRead',
    at: 'PUT baseApi/chat/message/:id/read',
    session: 'needed',
    reads: { id: number },
    answer({ session: { account }, params }) {
      const message = account.messages.find(({ id }) => id === params.id)
      if (!message) return refuse('NOT_FOUND', 'There is no such message')
      message.read = true
      return done
    },
  }),
  service({
    name: 'updateConditions',
    at: 'POST api/updateConditions',
    session: 'needed',
    reads: { conditionsJson: record },
    answer({ world, session: { account }, params: { conditionsJson = {} } }) {
      // A plain server takes a consent that is left out for withdrawn.
      for (const name of Object.keys(account.conditions))
        if (typeof conditionsJson[name] === 'boolean') account.conditions[name] = conditionsJson[name]
        else if (world.isPlain && name !== 'loginAttemptNotification') account.conditions[name] = false
      return done
    },
  }),
]
