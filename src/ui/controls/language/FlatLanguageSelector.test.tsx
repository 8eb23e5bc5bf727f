/*
 * Tests the language row against the real locale store and storage; only the restart is mocked.
 * The languages on offer are set through the app's features, as the component reads them from
 * there.
 */
import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { appStore } from '@/base/appStore'
import { localeStore } from '@/i18n/localeStore'
import { restart } from '@/platform/restart'
import { storage } from '@/platform/storage'
import { FlatLanguageSelector } from './FlatLanguageSelector'

jest.mock('@/platform/restart', () => ({ restart: jest.fn() }))

/**
 * Replaces all features, so each test starts from its own list of languages. Without codes the
 * list is empty, not absent.
 */
const offer = (...codes: string[]) => {
  const langAvailableToSelect = codes.map((code) => ({ code, label: `Language ${code}`, flagCode: 'US' }))
  appStore.features = { locale: { langAvailableToSelect } }
}

test('the current language is marked, and choosing another restarts the app', async () => {
  offer('en-us', 'fr')
  localeStore.locale = 'en-us'
  render(<FlatLanguageSelector />)
  expect(screen.getByRole('button', { pressed: true }).textContent).toBe('EN-US')

  await userEvent.click(screen.getByRole('button', { name: 'FR, Language fr' }))
  // Storage holds the code as JSON, hence the quotes within the string.
  expect(await storage.getItem('translation')).toBe('"fr"')
  expect(restart).toHaveBeenCalledTimes(1)
})

test('without languages the row is empty', () => {
  offer()
  render(<FlatLanguageSelector />)
  expect(screen.queryAllByRole('button')).toEqual([])
})
