import { act, render } from '@testing-library/react'
import type { EventNode } from '@/core'
import { PageContext } from '@/ui/binding/PageContext'
import type { WebViewProps } from '@/ui/webView/webViewTypes'
import { ProviderScoreboard } from './ProviderScoreboard'

let page: WebViewProps
jest.mock('@/ui/webView/WebView', () => ({ WebView: (props: WebViewProps) => ((page = props), 'provider') }))
jest.mock('./GenericScoreboard', () => ({ GenericScoreboard: () => 'own' }))

test('a scoreboard that did not load is loaded again when the customer returns, but not one with a licence error', () => {
  const board = (isShown: boolean) => (
    <PageContext value={isShown}>
      <ProviderScoreboard event={{} as EventNode} betradarId="7" />
    </PageContext>
  )
  const { container, rerender } = render(board(true))
  const shownOnReturn = () => {
    rerender(board(false))
    rerender(board(true))
    return container.textContent
  }
  act(() => page.onError?.())
  expect([container.textContent, shownOnReturn()]).toEqual(['own', 'provider'])
  act(() => page.onMessage?.('true'))
  expect([container.textContent, shownOnReturn()]).toEqual(['own', 'own'])
})
