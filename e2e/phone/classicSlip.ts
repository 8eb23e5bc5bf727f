import { gamesOf, homeTeam } from '../steps/games'
import { journey } from './harness/journey'

journey(
  'a parlay is placed on the classic slip, and its wheel wins a free bet',
  async (phone) => {
    const { accounts, sports, clock, wheel } = phone.sandbox.world
    const { wallets } = accounts.find('alex')!
    const before = { ...wallets }
    wheel.forcedReward = 'FREE_BET'
    await phone.control('prices', { running: false })
    await phone.launch('alex')
    const games = [...sports.events.values()]
      .filter(({ competition, record }) => competition.rules.code === 'AMERICAN_FOOTBALL' && !record.outright)
      .filter(({ record }) => record.eventTime > clock.now() + 5 * 60_000)
      .toSorted((one, other) => one.record.eventTime - other.record.eventTime)
    for (const { sides } of games.slice(0, 2)) await phone.press(new RegExp(`^${sides[0]!.participant.name} [+-]\\d+$`))

    await phone.press('2 Betslip')
    await phone.fill('Bet, 2 Team Parlay', '12.5')
    await phone.control('next', { request: 'placeBets', delayMs: 1000 })
    await phone.press('Place bet, 1 bet, $12.50')
    // On its way, the bet can't be changed.
    await phone.gone('Bet, 2 Team Parlay')
    await phone.find('button', 'Clear Betslip', { disabled: true })
    await phone.find('header', '1 Bet Placed')
    await phone.press(/^Spin Wheel/)
    await phone.find('header', /^Spin\sWheel$/)
    await phone.press('Close')
    await phone.see('You won a $10 free bet')
    expect(wallets).toMatchObject({ CASH: before.CASH! - 1250, FREEBET: before.FREEBET! + 1000 })
  },
  { world: { profile: 'slip-v2' } },
)

journey('a login that switches to the classic slip keeps the slip open, with its stake', async (phone) => {
  await phone.control('account', { username: 'alex', set: { profile: 'classic-slip' } })
  await phone.control('prices', { running: false })
  await phone.launch()
  await phone.press(new RegExp(`^${homeTeam(gamesOf(phone)[0]!).name} [+-]\\d+$`))
  await phone.press('Betslip, 1')
  await phone.touchField(/^Bet, /)
  for (const key of ['1', '2', 'Done']) await phone.press(key)
  await phone.logIn('alex')
  await phone.press('Place bet')
  await phone.find('header', '1 bet accepted')
  await phone.see('$12')
})
