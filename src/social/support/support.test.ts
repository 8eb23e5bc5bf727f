/*
 * Checks which provider's page the features lead to, when the chat opens, and how values from the
 * settings and the customer get into a page. The pages are compared as text, so no web view takes
 * part. The store is one object for the whole app and would stay open from one test to the next,
 * so it is closed before each.
 */
import type { Sandbox } from '@sandbox/server'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { openSupportChat } from '@/base/modalSlots'
import { overrideFeatures, type FeatureTree } from '@/config/features'
import { loginStore } from '@/session/login/loginStore'
import { password, settled } from '@/session/test/server'
import { closeSocialServer, openSocialServer } from '@/social/test/socialServer'
import { CHAT_TYPES, liveChatPage, supportChatPage } from './supportChatPage'
import { supportChatStore } from './supportChatStore'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openSocialServer()))
afterAll(() => closeSocialServer(sandbox))
beforeEach(supportChatStore.onClose)

const use = (features: FeatureTree) => void (appStore.features = overrideFeatures(features))

// `undefined` stands for no chat: Five9 with only its tenant or only its switch is not enough.
// Where two providers are set up, Five9 goes before Zendesk, and so does Ada. The key `a&b` must
// arrive as `a%26b`, or it would end at the ampersand.
test.each([
  [{}, undefined],
  [{ livechat: { five9: { tenant: 'T' } } }, undefined],
  [{ livechat: { five9: { enabled: true } } }, undefined],
  [{ livechat: { zendesk: { key: 'a&b' } } }, 'snippet.js?key=a%26b'],
  [{ livechat: { zendesk: { key: 'k' }, five9: { enabled: true, tenant: 'T' } } }, 'tenant=T'],
  [{ adaChatKey: 'k', livechat: { zendesk: { key: 'k' } } }, '"data-handle":"dorvane"'],
])('with %j a visitor gets the page with %s', (features, part) => {
  use(features)
  // Replaced by an empty function, so that a call is recorded but no page is opened.
  const navigate = jest.spyOn(Globals, 'navigate').mockImplementation()
  openSupportChat()
  expect(supportChatStore.open).toBe(part !== undefined)
  // Without a chat, its page says so.
  expect(navigate.mock.calls).toEqual(part ? [] : [['ADA_CHAT']])
  navigate.mockRestore()
  if (part) expect(supportChatPage()!.content).toContain(part)
})

test('the Five9 URL keeps each value in its place, and forgets the customer at logout', async () => {
  const email = 'alex+a&b=#1@example.test'
  const five9 = { enabled: true, tenant: 'A&B', profiles: 'x#y', url: 'https://chat.example' }
  sandbox.world.accounts.find('alex')!.details.email = email
  await loginStore.login('alex', password)
  await settled()
  use({ livechat: { five9 } })
  supportChatStore.startChat()
  // The modal opens at once, while its page is undefined until the customer's details have come.
  expect([supportChatStore.open, supportChatPage()]).toEqual([true, undefined])
  await settled()
  const { type, content } = supportChatPage()!
  const { origin, pathname, searchParams } = new URL(content)
  expect([type, origin + pathname]).toEqual([CHAT_TYPES.URL, 'https://chat.example/consoles/ChatConsole/index.html'])
  expect(Object.fromEntries(searchParams)).toMatchObject({ title: 'Live Chat', tenant: 'A&B', profiles: 'x#y' })
  // The address holds `+`, `&`, `=` and `#`, each of which means something in a URL. Reading it
  // back unchanged shows that they were encoded.
  expect(JSON.parse(searchParams.get('fields')!)).toMatchObject({ name: { value: 'alex' }, email: { value: email } })

  await loginStore.logout()
  use({ livechat: { five9 } })
  expect(supportChatStore.open).toBe(false)
  // With an email address the URL would go on with `&fields=`, so this ending shows that no
  // details are left in it.
  expect(supportChatPage()!.content).toMatch(/&allowUsabilityMenu=true$/)
})

test('no setting can add a script to a page, or load one without https', () => {
  const attack = '"</script><script>alert(1)//'
  const provider = { key: attack, id: attack, handle: attack, licence: attack, scriptUrl: 'http://evil.example/a.js' }
  for (const adaChatKey of ['', 'k']) {
    use({ adaChatKey, livechat: { ada: provider, zendesk: provider, livechatinc: provider } })
    for (const { content } of [supportChatPage()!, liveChatPage()]) {
      // The two matches are the opening and closing tags of the page's own script; a tag out of a
      // setting would raise the count.
      expect(content.match(/<\/?script/g)).toHaveLength(2)
      expect(content).not.toContain('evil.example')
    }
  }
})
