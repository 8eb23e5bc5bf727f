import { act, fireEvent, render, screen } from '@testing-library/react'
import { startCore } from '@/core/test/fakeBackend'
import { CmsModal } from './CmsModal'
import { cmsModalStore } from './cmsModalStore'

test('a CMS page opens as a modal over any page, and the close button closes it', async () => {
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  const rows = [[{ type: 'markdown', props: { markdown: ['Your tax form'] } }], [{ type: 'nativeLinks', props: {} }]]
  await startCore({ 'cms/page': { rows } })
  render(<CmsModal />)
  act(() => cmsModalStore.toggleCMSModal('/w9form'))
  await act(() => jest.advanceTimersByTimeAsync(500))
  expect(await screen.findByText('Your tax form')).toBeTruthy()
  fireEvent.click(screen.getByRole('button'))
  expect([cmsModalStore.showCMSModal, cmsModalStore.cmsRoute]).toEqual([false, ''])
})
