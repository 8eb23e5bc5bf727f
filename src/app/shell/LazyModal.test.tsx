/*
 * Covers the loading of a lazy modal, including a failed first attempt, and the figures in the
 * patch download dialog.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { patchApplier } from '@/app/updates/patchApplier'
import { UpdateDownloadModal } from '@/app/updates/UpdateDownloadModal'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { LazyModal, lazyModal } from './LazyModal'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

test("a modal's code loads when it opens, and is retried after a network failure", async () => {
  const state = observable({ isOpen: false })
  // The first call rejects and later ones deliver the component, so the retry can succeed.
  const load = jest.fn(async () => () => <p>Open</p>).mockRejectedValueOnce(new Error('no network'))
  render(<LazyModal row={lazyModal(() => state.isOpen, load)} />)
  expect(load).not.toHaveBeenCalled()
  await act(async () => runInAction(() => (state.isOpen = true)))
  expect(screen.queryByText('Open')).toBeNull()
  await waitFor(() => expect(alertQueue.current).toBeDefined())
  // The alert's last button is the one that tries again.
  await act(async () => alertQueue.answer(alertQueue.current?.buttons.at(-1)))
  screen.getByText('Open')
})

// The size shown is the total, not the part received: 3 × 1024 × 1024 bytes at half progress reads
// 50% and 3.00 MB.
test.each([
  [0, 0, '0%', '0.00 MB'],
  [0.5, 3 * 1024 * 1024, '50%', '3.00 MB'],
])('a patch of which %d is downloaded', (progress, totalSize, percent, size) => {
  runInAction(() => Object.assign(patchApplier, { inProgress: true, progress, totalSize }))
  render(<UpdateDownloadModal />)
  screen.getByText(percent)
  screen.getByText(size)
})
