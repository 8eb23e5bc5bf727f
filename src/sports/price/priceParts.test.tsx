import { render, waitFor } from '@testing-library/react'
import { PageContext } from '@/ui/binding/PageContext'
import { chevrons } from './priceParts'

test('the marks of moved prices fade only while their page is shown', async () => {
  const page = (isShown: boolean) => <PageContext value={isShown}>{chevrons(true)}</PageContext>
  const step = () => document.documentElement.dataset.fade
  const { rerender } = render(page(true))
  await waitFor(() => expect(step()).toBe('1'))
  rerender(page(false))
  const last = step()
  await waitFor(() => expect(step()).not.toBe(last))
  expect(step()).toBe('0')
})
