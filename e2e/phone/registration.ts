import { journey } from './harness/journey'
import { register } from './steps/registration'

const hints = {
  Password: ['default', 'new-password', true],
  Email: ['email-address', 'email', false],
  'Phone Number': ['phone-pad', 'tel', false],
  'ZIP Code': ['numeric', 'postal-code', false],
}

journey('a visitor registers in the stepper and is logged in', async (phone) => {
  const seen: Record<string, unknown[]> = {}
  await phone.launch()
  await register(phone, () => {
    for (const label of Object.keys(hints)) {
      const field = phone.top.queryAllByLabelText(label).find(({ type }) => type === 'TextInput')
      if (field)
        seen[label] = [field.props.keyboardType, field.props.autoComplete, Boolean(field.props.secureTextEntry)]
    }
  })
  expect(seen).toEqual(hints)
  await phone.find('button', /^jose, \$0\.00/)
  expect(phone.sandbox.world.accounts.find('jose')).toMatchObject({
    details: { surname: 'O’Brien-Núñez', dob: '1990-04-23', phone: '+15015550142' },
    registration: { registrationStatus: 'COMPLETED' },
  })
})
