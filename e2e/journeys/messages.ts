import { journey } from '../journey'
import { logIn } from '../steps/session'

journey(
  'a customer reads a message in the inbox, and a list that has failed to load comes by itself',
  async (journey) => {
    const { page, home } = journey
    await logIn(journey)
    await page.getByRole('button', { name: 'Inbox' }).click()

    await page.getByRole('button', { name: /^New terms.*, unread$/ }).click()
    await page.getByText('Please read our new terms for parlays.').waitFor()
    await page.getByRole('button', { name: /^New terms.*, read$/, expanded: true }).waitFor()

    await page.route(/chat-?load/i, (route) => route.abort())
    await page.goto(`${home}#/NOTIFICATIONS`)
    await page.getByText('Your notifications could not be loaded').waitFor()
    await page.unrouteAll()
    await page.getByRole('button', { name: /^We added a \$15 free bet.*, unread$/ }).click()
    await page.getByRole('button', { name: /^We added a \$15 free bet.*, read$/ }).waitFor()
  },
  { world: { profile: 'extras' }, expected: /Failed to load resource/ },
)
