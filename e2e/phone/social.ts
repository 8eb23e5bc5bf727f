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

journey('a copied bet stays whole when an earlier one on its leg is accepted meanwhile', async (phone) => {
  await phone.control('prices', { running: false })
  await phone.launch('alex')
  const [{ Globals }, { core }, { selectionController }] = await Promise.all([
    import('@/base/Globals'),
    import('@/core'),
    import('@/betslip/selectionController'),
  ])
  const legs = () => [...core.betslip.selections.values()]
  Globals.navigate('SocialProfile', { accountId: phone.sandbox.world.accounts.find('sam')!.id })
  await phone.press('Place Bet')
  const copied = await phone.until(() => legs().length > 1 && legs())
  await phone.press('Clear All')
  await phone.press('Close')

  selectionController.addSelection(copied[0]!)
  core.betslip.betslip.singles[0]!.onStakeChange('5')
  await phone.control('next', { request: 'placeBets', delayMs: 3000 })
  const alex = phone.sandbox.world.accounts.find('alex')!
  const { openBets } = alex
  void core.betslip.placebet()
  await phone.until(() => alex.openBets > openBets, 'the bet to be placed')
  await phone.press('Place Bet')
  await phone.find('header', '1 bet accepted')
  expect(legs()).toEqual(copied)
})

journey(
  'a chat with support goes on when it is opened again, but not after the logout',
  async (phone) => {
    await phone.launch('alex')
    const [{ openSupportChat }, { supportChatStore }, { loginStore }] = await Promise.all([
      import('@/base/modalSlots'),
      import('@/social/support/supportChatStore'),
      import('@/session/login/loginStore'),
    ])
    const secret = 'My withdrawal of $613.57'
    openSupportChat()
    await phone.webView.fill('Message', secret)
    await phone.webView.press('Send')
    await phone.webView.see(secret)
    supportChatStore.onClose()
    await phone.until(() => !phone.webView.url, 'the chat to close')
    openSupportChat()
    await phone.webView.see(secret)
    await loginStore.logout()
    await phone.until(() => !phone.webView.url, 'the chat to close')
    openSupportChat()
    const { ownerDocument } = await phone.webView.see(/I am the automatic assistant/)
    expect(ownerDocument.body.textContent).not.toContain(secret)
  },
  { world: { profile: 'chat-ada' } },
)

journey(
  'a chat with support that was opened before the login goes on after it',
  async (phone) => {
    await phone.launch()
    const [{ openSupportChat }, { supportChatStore }, { loginStore }] = await Promise.all([
      import('@/base/modalSlots'),
      import('@/social/support/supportChatStore'),
      import('@/session/login/loginStore'),
    ])
    const question = 'Where is my bonus?'
    openSupportChat()
    await phone.webView.see(/I am the automatic assistant/)
    await loginStore.login('alex', 'Sandbox123')
    await phone.webView.fill('Message', question)
    await phone.webView.press('Send')
    await phone.webView.see(question)
    supportChatStore.onClose()
    await phone.until(() => !phone.webView.url, 'the chat to close')
    openSupportChat()
    await phone.webView.see(question)
  },
  { world: { profile: 'chat-ada' } },
)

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
