import { slugify } from '@/core/utils'
import { journey } from './harness/journey'

journey('a customer launches a game, hears of a big win after its round, and closes it', async (phone) => {
  await phone.launch('alex')
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('CMS', { route: '/live-casino' })
  const table = phone.sandbox.world.casino.games.find(({ aggregator }) => aggregator === 'EVOLUTION')!
  await phone.press(new RegExp(table.name))

  await phone.webView.press('Big win')
  await phone.webView.press('Autoplay')
  await phone.answerAlert(/odds of 300 to 1 or greater/, 'I ACKNOWLEDGE TAX NOTICE')
  const autoplay = await phone.webView.see('Autoplay')
  await phone.until(() => autoplay.getAttribute('aria-pressed') === 'false')

  await phone.press('Close game')
  await phone.see('Live Tables')
  expect(phone.webView.url).toBeUndefined()

  phone.system.openLink(`velmora://casino/game/${table.rgsGameId}/${slugify(table.name)}`)
  await phone.press('Close game')
  await phone.press('Back')
  await phone.see('Live Tables')
})
