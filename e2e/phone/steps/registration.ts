import dayjs from 'dayjs'
import type { Phone } from '../harness/Phone'

export const password = 'Tr1cky-Pass'

async function fillIn(phone: Phone, entries: Record<string, string>): Promise<void> {
  for (const [label, text] of Object.entries(entries)) await phone.fill(label, text)
}

async function pickBirthday(phone: Phone): Promise<void> {
  await phone.press('D.O.B')
  await phone.press(dayjs().format('MMMM YYYY'))
  for (let first = Math.floor(dayjs().year() / 20) * 20; first > 1990; first -= 20) await phone.press('Earlier')
  for (const name of ['1990', 'Apr', 'April 23, 1990', 'Confirm']) await phone.press(name)
}

/**
 * Registers "jose", who is verified at once unless his SSN says otherwise. `inspect` runs on each of the first four steps
 * when it is filled in.
 */
export async function register(
  phone: Phone,
  inspect = () => {},
  { ssn = '1234', end = 'first deposit', button = 'OK' } = {},
): Promise<void> {
  await phone.press(/^register$/i)
  await fillIn(phone, { Username: 'jose', Password: password, 'Confirm Password': password })
  inspect()
  await phone.press('CONTINUE')

  await fillIn(phone, { 'First Name': 'José', 'Last Name': 'O’Brien-Núñez', Email: 'jose@example.test' })
  inspect()
  await pickBirthday(phone)
  await phone.press('CONTINUE')

  await fillIn(phone, {
    'Phone Number': '501-555-0142',
    'Street Number': '1840',
    'Street Address': 'Riverside Drive',
    City: 'Little Rock',
    'ZIP Code': '72202',
  })
  inspect()
  await phone.press('State')
  await phone.press('Arkansas')
  await phone.press('CONTINUE')

  await phone.fill('Last 4 Digits Of Your SSN', ssn)
  inspect()
  await phone.press('CONTINUE')
  await phone.find('header', 'Additional Security...')
  // The two answers have the same label. The library is loaded anew for each journey.
  const { fireEvent } = await import('@testing-library/react-native/pure')
  for (const answer of phone.top.getAllByLabelText('Security Question Answer'))
    await fireEvent.changeText(answer, 'Blue')
  await phone.press('CONTINUE')
  await phone.press(/^I accept the Terms/, 'switch')
  await phone.press('Submit')

  await phone.answerAlert(end, button)
}
