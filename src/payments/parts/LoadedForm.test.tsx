import { act, render } from '@testing-library/react'
import { Resource } from '@/base/Resource'
import { setCustomer } from '@/core/test/setCustomer'
import { LoadedForm } from './LoadedForm'

test('a form that stays open across a login loads again for the new customer', async () => {
  const loads = [new Resource(async () => 'status'), new Resource(async () => 'limits')]
  const { container } = render(
    <LoadedForm loads={loads} errorTitle="" onRetry={() => {}}>
      the form
    </LoadedForm>,
  )
  await act(() => Promise.all(loads.map((each) => each.load())))
  await act(async () => setCustomer({ accountId: 'bob' }))
  expect(container.textContent).toBe('the form')
})
