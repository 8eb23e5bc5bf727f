import type { Page } from 'playwright-core'
import type { Journey } from '../journey'
import { press } from './controls'

export const password = 'Tr1cky-Pass'

type Entries = Record<string, string | { option: string } | true>

export const login: Entries = { Username: 'jose', Password: password, 'Confirm Password': password }
export const person: Entries = { 'First Name': 'José', 'Last Name': "O'Brien-Núñez", 'D.O.B': '1990-04-23' }
export const email: Entries = { Email: 'jose@example.test' }
export const phone: Entries = { 'Phone Number': '(501) 555-0142' }
export const address: Entries = {
  'Street Number': '1840',
  'Street Address': 'Riverside Drive',
  City: 'Little Rock',
  State: { option: 'Arkansas' },
  'ZIP Code': '72202',
}
export const ssn = (digits: string): Entries => ({ 'Last 4 Digits Of Your SSN': digits })
export const terms: Entries = { 'I accept the Terms': true }

const field = (page: Page, label: string) => page.getByLabel(label, { exact: true })

export async function enter(page: Page, entries: Entries): Promise<void> {
  for (const [label, value] of Object.entries(entries)) {
    if (value === true) await page.getByRole('switch', { name: label }).click()
    else if (typeof value === 'string') await field(page, label).fill(value)
    else await field(page, label).selectOption({ label: value.option })
  }
}

export async function answerSecurity(page: Page): Promise<void> {
  for (const index of [0, 1]) await field(page, 'Security Question Answer').nth(index).fill('Blue')
}

export async function openRegistration({ page, home }: Journey): Promise<void> {
  await page.goto(home)
  await press(page, /^(register|join)/i)
}

export async function step(page: Page, entries: Entries, button = 'CONTINUE'): Promise<void> {
  await enter(page, entries)
  await press(page, button)
}

/** From the third step to the last, which is left unsent. */
export async function finishStepper(page: Page, digits: string): Promise<void> {
  await step(page, { ...phone, ...address })
  await step(page, ssn(digits))
  await answerSecurity(page)
  await press(page, 'CONTINUE')
  await enter(page, terms)
}
