import { journey } from '../journey'
import { logIn } from '../steps/session'

journey(
  'a customer reads a message in the inbox, and a failed list loads at the retry',
  async (journey) => {
    const { page, home, control } = journey
    await logIn(journey)
    await page.getByRole('button', { name: 'Inbox' }).click()

    await page.getByRole('button', { name: /^New terms.*, unread$/ }).click()
    await page.getByText('Please read our new terms for parlays.').waitFor()
    await page.getByRole('button', { name: /^New terms.*, read$/, expanded: true }).waitFor()

    await control('next', { request: 'chatLoad', status: 500 })
    await page.goto(`${home}#/NOTIFICATIONS`)
    await page.getByText('Your notifications could not be loaded').waitFor()
    await page.getByRole('button', { name: 'Try again' }).click()
    await page.getByRole('button', { name: /^We added a \$15 free bet.*, unread$/ }).click()
    await page.getByRole('button', { name: /^We added a \$15 free bet.*, read$/ }).waitFor()
  },
  { world: { profile: 'extras' }, expected: /Failed to load resource/ },
)
