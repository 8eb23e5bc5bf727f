import { journey } from './harness/journey'

journey('a customer who has not accepted the terms can read all that they name', async (phone) => {
  await phone.launch('terms')
  await phone.press('Terms & Conditions')
  await phone.press('House Rules')
  await phone.see(/^These rules say how bets are settled/)
  await phone.press('Back')
  await phone.see(/You are 21 or older/)
  await phone.press('Back')
  await phone.press('Accept terms and continue')
  await phone.press(/^terms, \$/)
})

journey('a modal opens over another, which keeps its state, and over a menu', async (phone) => {
  await phone.launch('alex')
  const { loginStore } = await import('@/session/login/loginStore')
  const openAndCloseLogin = async () => {
    loginStore.toggleLoginModal(true)
    await phone.field('Username')
    await phone.press('Close')
    await phone.gone('Username')
  }

  await phone.press('Search')
  const field = await phone.field(/Search/)
  await openAndCloseLogin()
  expect(await phone.field(/Search/)).toBe(field)
  await phone.press('Close')

  await phone.press(/^alex, \$/)
  await phone.see('Logout')
  await openAndCloseLogin()
  await phone.see('Logout')
})

journey('modals outside the host open over and right after each other', async (phone) => {
  await phone.launch('alex')
  const { domainStore } = await import('@/config/domainStore')
  await phone.press(/^alex, \$/)
  domainStore.onToggleEnvSelector()
  await phone.press(/^Env\b/)
  await phone.press('Cancel')
  domainStore.onToggleEnvSelector()
  await phone.see('Logout')
})

journey('an incoming link closes the modals that would cover its page', async (phone) => {
  await phone.launch()
  const { deepLinkHandler } = await import('@/base/deepLinkHandler')
  const { loginStore } = await import('@/session/login/loginStore')
  await phone.press('Search')
  await phone.field(/Search/)
  loginStore.toggleLoginModal(true)
  await phone.field('Username')
  deepLinkHandler.handleOpenURL('app://termsandconditions')
  await phone.see(/You are 21 or older/)
})
