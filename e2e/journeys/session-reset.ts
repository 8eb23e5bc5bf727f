import { journey } from '../journey'
import { submitCredentials } from '../steps/session'

journey('a forgotten password is reset by email', async ({ page, home, open, sandbox }) => {
  await page.goto(home)
  const openLogin = page.getByRole('button', { name: 'Login' }).first()
  await openLogin.click()
  await page.getByText('Forgot Password').click()
  await page.getByLabel('Email Address Or Username').fill('alex')
  await page.getByRole('button', { name: 'Send Password Reset Link' }).click()
  await page.getByText('Password reset link has been sent to:').waitFor()

  const mail = await open()
  await mail.goto(sandbox.world.outbox.letters('alex')[0]!.link!)
  await mail.getByLabel('New password').fill('Velmora2026')
  await mail.getByRole('button', { name: 'Save password' }).click()
  await mail.getByText('Your password is changed').waitFor()
  await mail.close()

  // The page invites a second try, so it must offer its form again.
  await openLogin.click()
  await page.getByText('Forgot Password').click()
  await page.getByLabel('Email Address Or Username').waitFor()

  await openLogin.click()
  await submitCredentials(page, 'alex', 'Velmora2026')
  await page.getByText('alex', { exact: true }).first().waitFor()
  await openLogin.waitFor({ state: 'detached' })
})
