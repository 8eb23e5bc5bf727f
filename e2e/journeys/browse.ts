import { journey } from '../journey'

journey('the app opens with live events whose prices move', async ({ page, home }) => {
  await page.goto(home)
  const price = page.getByRole('button', { name: /[+-]\d{3}/ }).first()
  await price.waitFor()
  const before = await page.getByRole('button', { name: /[+-]\d{3}/ }).allInnerTexts()
  await page.waitForFunction(
    (texts) =>
      [...document.querySelectorAll('[role=button]')].some(
        (button) => /[+-]\d{3}/.test(button.textContent ?? '') && !texts.includes((button as HTMLElement).innerText),
      ),
    before,
  )
})
