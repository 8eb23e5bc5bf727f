import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { appStore } from '@/base/appStore'
import { localeStore } from '@/i18n/localeStore'
import { restart } from '@/platform/restart'
import { storage } from '@/platform/storage'
import { FlatLanguageSelector } from './FlatLanguageSelector'

jest.mock('@/platform/restart', () => ({ restart: jest.fn() }))

const offer = (...codes: string[]) => {
  const langAvailableToSelect = codes.map((code) => ({ code, label: `Language ${code}`, flagCode: 'US' }))
  appStore.features = { locale: { langAvailableToSelect } }
}

test('the language in use is marked, and another one is taken with a restart', async () => {
  offer('en-us', 'fr')
  localeStore.locale = 'en-us'
  render(<FlatLanguageSelector />)
  expect(screen.getByRole('button', { pressed: true }).textContent).toBe('EN-US')

  await userEvent.click(screen.getByRole('button', { name: 'FR, Language fr' }))
  expect(await storage.getItem('translation')).toBe('"fr"')
  expect(restart).toHaveBeenCalledTimes(1)
})

test('nothing to choose from is an empty row', () => {
  offer()
  render(<FlatLanguageSelector />)
  expect(screen.queryAllByRole('button')).toEqual([])
})
