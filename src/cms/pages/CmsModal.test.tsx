/*
 * Drives the modal through the real store, with a fake backend answering for the page. It opens
 * the modal over a current page and closes it in two ways: by its button, and by a link that also
 * navigates.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { appStore } from '@/base/appStore'
import { startCore } from '@/core/test/fakeBackend'
import { CmsModal } from './CmsModal'
import { cmsModalStore } from './cmsModalStore'

test('a CMS page opens as a modal over any page, and the close button or a link closes it', async () => {
  // Added where the test environment lacks it. A JSON round trip is enough for plain data like the
  // rows below.
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  const rows = [
    [{ type: 'title', props: { title: 'W-9' } }],
    [{ type: 'markdown', props: { markdown: ['Your tax form'] } }],
    [{ type: 'nativeLinks', props: {} }],
  ]
  await startCore({ 'cms/page': { rows } })
  appStore.navRef.current = { show: () => {} }
  act(() => appStore.navigate('CMS', { route: '/casino' }))
  render(<CmsModal />)
  act(() => cmsModalStore.toggleCMSModal('/w9form'))
  await act(() => jest.advanceTimersByTimeAsync(500))
  expect(await screen.findByText('Your tax form')).toBeTruthy()
  // The only button: the title has no way back, which would change the page beneath.
  fireEvent.click(screen.getByRole('button'))
  expect([cmsModalStore.showCMSModal, cmsModalStore.cmsRoute]).toEqual([false, ''])

  act(() => cmsModalStore.toggleCMSModal('/w9form'))
  // Both calls run in one `act`, so the modal may still be listening when the navigation comes and
  // close a second time. A toggle without a route must therefore leave a closed modal closed, not
  // open it again.
  act(() => {
    // Both the link and the navigation close it.
    cmsModalStore.toggleCMSModal()
    appStore.navigate('CMS', { route: '/promotions' })
  })
  expect(cmsModalStore.showCMSModal).toBe(false)
})
