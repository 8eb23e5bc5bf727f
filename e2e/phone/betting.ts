import { journey } from './harness/journey'
import type { Phone } from './harness/Phone'

const price = /[+-]\d{3}$/

/** The football game that begins next. */
function nextGame({ sandbox }: Phone) {
  const { sports, clock } = sandbox.world
  const [game] = [...sports.events.values()]
    .filter(({ competition, record }) => competition.rules.code === 'AMERICAN_FOOTBALL' && !record.outright)
    .filter(({ record }) => record.eventTime > clock.now())
    .toSorted((one, other) => one.record.eventTime - other.record.eventTime)
  return { name: game!.record.name, homeTeam: game!.sides[0]!.participant.name }
}

/** From the home page to the game's page, with the home team on the slip and the keypad open. */
async function beginBet(phone: Phone): Promise<void> {
  const { name, homeTeam } = nextGame(phone)
  await phone.control('prices', { running: false })
  await phone.press(`More: ${name}`)
  await phone.find('header', name)
  await phone.press(new RegExp(`^${homeTeam} [+-]\\d+$`))
  await phone.press(/^Betslip, 1/)
  await phone.touchField(/^Bet, /)
  await phone.find('button', 'Done')
}

journey('the app boots to a home page whose prices move', async (phone) => {
  await phone.control('prices', { perSecond: 500 })
  await phone.launch()
  await phone.find('button', 'Betslip')
  await phone.find('button', price)
  const buttons = phone.top.getAllByRole('button', { name: price })
  const first = buttons.map(({ props }) => props.accessibilityLabel)
  await phone.until(() => buttons.some(({ props }, at) => props.accessibilityLabel !== first[at]), 'a price to move')
})

journey('a stake is typed on the keypad and the bet gets its receipt', async (phone) => {
  const { wallets } = phone.sandbox.world.accounts.find('alex')!
  const before = wallets.CASH!
  await phone.launch('alex')
  await beginBet(phone)
  for (const key of ['1', '2', '.', '5', 'Done']) await phone.press(key)
  await phone.press('Place bet, 1 bet, $12.50')
  await phone.find('header', '1 bet accepted')
  await phone.see(nextGame(phone).homeTeam)
  expect(wallets.CASH).toBe(before - 1250)
})

journey(
  'the back key closes the keypad, then the slip, then the page',
  async (phone) => {
    await phone.launch()
    await beginBet(phone)
    const isOnGamePage = () => phone.top.queryByRole('header', { name: nextGame(phone).name })

    phone.back()
    await phone.gone('Done')
    await phone.field(/^Bet, /)

    phone.back()
    await phone.gone(/^Bet, /)
    await phone.until(isOnGamePage)

    phone.back()
    await phone.until(() => !isOnGamePage())
  },
  { only: 'android' },
)
