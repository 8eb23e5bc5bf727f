/*
 * Runs the chat room's model against a sandbox server, then checks the helpers for long texts,
 * titles and senders. A test opens a room, waits until it is joined, and compares the model with
 * the server's own record of the chat. The sandbox lives for the whole run, so posted messages
 * carry over: tests that count from the start of a room depend on which combination they use and
 * on their order.
 */
import type { Sandbox } from '@sandbox/server'
import { when } from 'mobx'
import { Globals } from '@/base/Globals'
import { loginStore } from '@/session/login/loginStore'
import { holdAnswer, password, settled } from '@/session/test/server'
import { socialAvatarStore } from '@/social/avatar/socialAvatarStore'
import { closeSocialServer, memberOf, openSocialServer } from '@/social/test/socialServer'
import { senderLabel, senderPicture } from './messageSender'
import { chatEntryTitle, roomTitle } from './roomTitles'
import { SendBirdAction } from './SendBirdAction'
import { SocialChatRoomPM } from './SocialChatRoomPM'
import { startOf } from './startOf'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
let comboIds: string[]
let pm: SocialChatRoomPM

// Ids become strings because route parameters and channel names are strings. The tests use indexes
// 0 to 4, so Sam needs at least five shared bets.
beforeAll(async () => {
  sandbox = await openSocialServer()
  comboIds = sandbox.world.sharedBets.of(memberOf(sandbox, 'sam')).map(({ combo }) => String(combo.id))
})
afterAll(() => closeSocialServer(sandbox))
beforeEach(() => loginStore.login('alex', password))
// The room is disposed before the logout. The optional call covers a first test that ends before a
// room exists, and disposing the same model again does nothing more, as its stops are already
// taken out.
afterEach(async () => {
  pm?.dispose()
  await loginStore.logout()
})

/**
 * The updates imitate renders that bring a new props object with the same id. The model must not
 * join again for them.
 */
function openRoom(id: string | undefined): SocialChatRoomPM {
  const room = new SocialChatRoomPM({ params: { id } })
  room.mount()
  for (let render = 0; render < 3; render++) room.update({ params: { id } })
  return room
}

/**
 * The channel gets its value when the join ends, so by then the history has been added too.
 */
const joined = () => when(() => pm.conversation?.channel.value !== undefined, { timeout: 10_000 })
const texts = () => pm.conversation?.messageList.map(({ message }) => message) ?? []
const roomsNamed = (name: string) => sandbox.world.chat.all.filter(({ channel }) => channel.name === name)

test('a room is entered once, under an id that is not the login name, and receives only its own messages', async () => {
  const id = comboIds[0]!
  const { chat } = sandbox.world
  // Its name contains the room's id, so the search by name can find it as well. Only an exact
  // comparison picks the right channel.
  const similar = chat.create(`${id}3`)
  memberOf(sandbox, 'alex').alias = '100% Ace'
  pm = openRoom(id)
  await joined()
  expect(roomsNamed(id).map(({ listeners }) => listeners.size)).toEqual([1])

  // Entering the second channel over the same connection brings its pushes here too, so the
  // conversation has to sort them out by name.
  await SendBirdAction.getInstance().enter(similar.channel.url)
  chat.post(similar, 'Elsewhere', undefined)
  pm.handleMessageChange(' \n')
  await pm.sendMessage()
  expect(pm.messageText).toBe(' \n')
  pm.handleMessageChange(' Hello ')
  await pm.sendMessage()
  const sent = pm.conversation!.messageList.at(-1)!
  // The first three messages were in the room before. The rest shows that "Elsewhere" was left out
  // and that the text was sent with its spaces.
  expect([pm.messageText, texts().slice(3), pm.conversation!.isOwn(sent)]).toEqual(['', [' Hello '], true])
  expect(sent._sender).toMatchObject({ nickname: '100% Ace', userId: expect.not.stringMatching(/alex|Ace/) })
})

test('a room keeps the latest 200 messages', async () => {
  pm = openRoom(comboIds[0])
  await joined()
  const [room] = roomsNamed(comboIds[0]!)
  for (let i = 1; i <= 250; i++) sandbox.world.chat.post(room!, `Message ${i}`, undefined)
  await when(() => texts().at(-1) === 'Message 250')
  // Messages 51 to 250 are exactly 200, so the earlier ones and the first 50 are gone.
  expect([texts().length, texts()[0]]).toEqual([200, 'Message 51'])
})

test.each([
  ['short', 'Hello!\n\nBye', 'Hello!\n\nBye'],
  ['of many lines', 'Goal!\n'.repeat(500), 'Goal!\n'.repeat(10).trimEnd()],
  ['of one long line', '😀'.repeat(1000), '😀'.repeat(350)],
])('the start of a message %s', (_, text, start) => {
  // The cut comes at ten lines or 350 characters. An emoji counts as one character although it
  // takes two UTF-16 units, so none is split in half.
  expect(startOf(text)).toBe(start)
})

test('a message that fails returns to the input, and what was missed comes with the next connection', async () => {
  pm = openRoom(comboIds[1])
  await joined()
  sandbox.world.setMaintenance(true)
  pm.handleMessageChange('Anybody?')
  const sending = pm.sendMessage()
  // Typed while the first message is still under way. The failed text must go in front of it and
  // not overwrite it.
  pm.handleMessageChange('Hello?')
  await sending
  expect([pm.messageText, pm.hasSendFailed]).toEqual(['Anybody? Hello?', true])

  // Posted while the room is cut off, so it has to arrive with the history of the next join.
  sandbox.world.chat.post(roomsNamed(comboIds[1]!)[0]!, 'Missed', undefined)
  sandbox.world.setMaintenance(false)
  await joined()
  expect(texts().slice(3)).toEqual(['Missed'])
})

test('who missed more than the history holds sees no old message before it', async () => {
  pm = openRoom(comboIds[2])
  await joined()
  expect(texts()).toHaveLength(3)
  sandbox.world.setMaintenance(true)
  await when(() => !SendBirdAction.getInstance().isOnline)
  const [room] = roomsNamed(comboIds[2]!)
  for (let i = 1; i <= 60; i++) sandbox.world.chat.post(room!, `Missed ${i}`, undefined)
  sandbox.world.setMaintenance(false)
  await joined()
  // Of 60 missed messages the history holds the last 50, from the 11th on. None of them was held
  // before, so the three old messages are dropped.
  expect([texts().length, texts()[0]]).toEqual([50, 'Missed 11'])
  // Back to the first three messages, which a later test expects in this room.
  room!.messages.splice(3)
})

test('a message whose reply was lost leaves the input when it appears in the room', async () => {
  pm = openRoom(comboIds[1])
  await joined()
  const service = SendBirdAction.getInstance()
  // The request never reaches the server. The helper below posts the message instead, as if just
  // the reply had been lost.
  jest.spyOn(service, 'sendUserMessage').mockRejectedValueOnce(new Error('No reply'))
  pm.handleMessageChange('Anybody?')
  await pm.sendMessage()
  const post = async (sender = service.getCurrentUser()) => {
    const count = texts().length
    sandbox.world.chat.post(roomsNamed(comboIds[1]!)[0]!, 'Anybody?', sender)
    await when(() => texts().length > count)
    return [pm.messageText, pm.hasSendFailed]
  }
  // The same text from another sender must not empty the input. The second call, with the current
  // user as sender, must.
  expect(await post({ userId: 'another' })).toEqual(['Anybody?', true])
  expect(await post()).toEqual(['', false])
})

test('a failed join can be retried and takes no messages, and a logout leaves the room', async () => {
  const failToJoin = () => {
    sandbox.world.forced.add({ request: 'getChatToken', times: 1, status: 500 })
    return when(() => pm.conversation?.channel.hasFailed === true)
  }
  pm = openRoom(comboIds[2])
  await failToJoin()
  expect(texts()).toEqual([])
  // The failure is forced once, so this attempt gets its token.
  await pm.conversation!.channel.reload()
  expect(texts()).toHaveLength(3)
  pm.dispose()
  pm.mount()
  await failToJoin()
  // The join failed again, yet the messages are there: the new conversation took them over from
  // the last one of the same name.
  expect(texts()).toHaveLength(3)
  pm.handleMessageChange('A draft')
  await loginStore.logout()
  expect([pm.conversation, pm.messageText, SendBirdAction.getInstance().isOnline]).toEqual([undefined, '', false])
})

test('a room that is left while it opens does not disturb the next one', async () => {
  // Keeps the first room waiting for its token while the second one joins.
  const release = holdAnswer('chat/token')
  const left = openRoom(comboIds[3])
  await when(() => left.conversation?.channel.isLoading === true)
  left.dispose()
  pm = openRoom(comboIds[4])
  await joined()
  await release()
  // The first room has no conversation any more, so disposing it again must not disconnect the
  // service that the second room uses.
  left.dispose()
  pm.handleMessageChange('Still here')
  await pm.sendMessage()
  // The first room stopped right after its token came, before it could create a channel.
  expect([texts().at(-1), roomsNamed(comboIds[3]!)]).toEqual(['Still here', []])
})

test('a room that was missing for a moment opens when the customer comes back to it', async () => {
  const navigate = jest.spyOn(Globals, 'navigate').mockImplementation(() => {})
  sandbox.world.forced.add({ request: 'getSocialCombo', times: 1, status: 404 })
  pm = openRoom(comboIds[0])
  await when(() => pm.combo.value === null)
  pm.dispose()
  // The null result makes the model load again, whereas a combination already found would be kept.
  // The redirect is not repeated, as the same model remembers it.
  pm.mount()
  await joined()
  expect(navigate).toHaveBeenCalledTimes(1)
  navigate.mockRestore()
})

// The columns are the id, the forced status (0 for none) and the expected redirects. A 500 is a
// failure that may pass, not a missing combination, so it does not redirect.
test.each([
  ['no id', undefined, 0, 1],
  ['an unknown combination', '999999', 0, 1],
  ['a combination that is gone', '1', 404, 1],
  ['a failed request', '1', 500, 0],
])('%s opens no chat', async (_, id, status, redirects) => {
  const navigate = jest.spyOn(Globals, 'navigate').mockImplementation(() => {})
  if (status) sandbox.world.forced.add({ request: 'getSocialCombo', times: 1, status })
  pm = openRoom(id)
  await settled()
  expect([pm.conversation, pm.combo.hasFailed, navigate.mock.calls.length]).toEqual([
    undefined,
    status === 500,
    redirects,
  ])
  navigate.mockRestore()
})

test.each([
  [0, '', ''],
  [3, 'AAA,Bea,Cup', 'AAA, Bea, Cup'],
  [4, 'AAA,Bea,Cup + More', 'AAA, Bea, Cup + more'],
])('the titles of %d events', (count, inRoom, inList) => {
  const named = (name: string, participantA = '', participantAVeryShortName?: string) => ({
    name,
    participantA,
    participantAVeryShortName,
  })
  // One event for each source of a short name: the very short name, the first letters of the
  // participant, and those of the event's name. The fourth only adds the "more".
  const events = [named('', 'Ants', 'AAA'), named('', 'Bears'), named('Cup Winner'), named('Derby')].slice(0, count)
  expect([roomTitle(events), chatEntryTitle(events)]).toEqual([inRoom, inList])
})

const generic = '@default_social_chat_profile_icon'

// Nicknames that read "null" or "admin", in any case and with spaces around them, give no label. A
// picture is used if it comes from the folder of uploaded images, which is mocked below; other
// addresses and the app's own image names give the generic one.
test.each([
  ['ADMIN', undefined, 'Admin', generic],
  ['user', { nickname: 'NULL', profileUrl: 'https://cdn.example/defaultAvatars/1.png' }, '', generic],
  ['user', { nickname: 'aDMIN ', profileUrl: 'https://tracker.example/sam.png' }, '', generic],
  [
    'user',
    { nickname: 'Sam', profileUrl: 'https://store.example/avatars/sam.png' },
    'Sam',
    'https://store.example/avatars/sam.png',
  ],
  ['user', { nickname: 'Sam', profileUrl: '@logo' }, 'Sam', generic],
])('a %s message from %j', (messageType, sender, label, picture) => {
  jest.spyOn(socialAvatarStore, 'uploadedImageUrlFolder', 'get').mockReturnValue('https://store.example/avatars/')
  const message = {
    messageId: 1,
    message: '',
    createdAt: 0,
    messageType,
    _sender: sender && { userId: 'a', ...sender },
  }
  expect([senderLabel(message), senderPicture(message)]).toEqual([label, picture])
})
