import dayjs from 'dayjs'
import { journey } from './harness/journey'
import type { Phone } from './harness/Phone'

async function fillIn(phone: Phone, entries: Record<string, string>): Promise<void> {
  for (const [label, text] of Object.entries(entries)) await phone.fill(label, text)
}

async function pickBirthday(phone: Phone): Promise<void> {
  await phone.press('D.O.B')
  await phone.press(dayjs().format('MMMM YYYY'))
  for (let first = Math.floor(dayjs().year() / 20) * 20; first > 1990; first -= 20) await phone.press('Earlier')
  for (const name of ['1990', 'Apr', 'April 23, 1990', 'Confirm']) await phone.press(name)
}

journey('a visitor registers in the stepper and is logged in', async (phone) => {
  const hintsOf = async (label: string) => {
    const { keyboardType, autoComplete, secureTextEntry } = (await phone.field(label)).props
    return [keyboardType, autoComplete, Boolean(secureTextEntry)]
  }
  await phone.launch()
  await phone.press(/^register$/i)
  await fillIn(phone, { Username: 'jose', Password: 'Tr1cky-Pass', 'Confirm Password': 'Tr1cky-Pass' })
  expect(await hintsOf('Password')).toEqual(['default', 'new-password', true])
  await phone.press('CONTINUE')

  await fillIn(phone, { 'First Name': 'José', 'Last Name': 'O’Brien-Núñez', Email: 'jose@example.test' })
  expect(await hintsOf('Email')).toEqual(['email-address', 'email', false])
  await pickBirthday(phone)
  await phone.press('CONTINUE')

  await fillIn(phone, {
    'Phone Number': '501-555-0142',
    'Street Number': '1840',
    'Street Address': 'Riverside Drive',
    City: 'Little Rock',
    'ZIP Code': '72202',
  })
  expect(await hintsOf('Phone Number')).toEqual(['phone-pad', 'tel', false])
  expect(await hintsOf('ZIP Code')).toEqual(['numeric', 'postal-code', false])
  await phone.press('State')
  await phone.press('Arkansas')
  await phone.press('CONTINUE')

  await phone.fill('Last 4 Digits Of Your SSN', '1234')
  await phone.press('CONTINUE')
  await phone.find('header', 'Additional Security...')
  // The two answers have the same label. The library is loaded anew for each journey.
  const { fireEvent } = await import('@testing-library/react-native/pure')
  for (const answer of phone.top.getAllByLabelText('Security Question Answer'))
    await fireEvent.changeText(answer, 'Blue')
  await phone.press('CONTINUE')
  await phone.press(/^I accept the Terms/, 'switch')
  await phone.press('Submit')

  await phone.answerAlert(/first deposit/)
  await phone.find('button', /^jose, \$0\.00/)
  expect(phone.sandbox.world.accounts.find('jose')).toMatchObject({
    details: { surname: 'O’Brien-Núñez', dob: '1990-04-23', phone: '+15015550142' },
    registration: { registrationStatus: 'COMPLETED' },
  })
})
