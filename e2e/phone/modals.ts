import { journey } from './harness/journey'

journey('a customer who has not accepted the terms gets them right after the login', async (phone) => {
  await phone.launch('terms')
  await phone.find('header', /Terms/)
})
