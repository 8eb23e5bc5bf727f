import { journey } from './harness/journey'

journey('a customer enters the chat of their own bet and sends a message', async (phone) => {
  const { accounts, chat } = phone.sandbox.world
  await phone.launch('alex')
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('SocialProfile', { accountId: accounts.find('alex')!.id })
  await phone.press('Chat')
  await phone.see('Who else is on this one?')
  await phone.fill('Type a message', '<b>Good luck</b>')
  await phone.press('Send')
  await phone.see('<b>Good luck</b>')
  expect(chat.all.map(({ messages }) => messages.at(-1)?._sender?.nickname)).toEqual(['HarborAce'])
})

journey(
  'the support bot hands the customer to an agent',
  async (phone) => {
    await phone.launch()
    const { openSupportChat } = await import('@/base/modalSlots')
    openSupportChat()
    await phone.webView.press('Talk to a person')
    await phone.webView.see(/Hello Guest/)
  },
  { world: { profile: 'chat-ada' }, only: 'ios' },
)
