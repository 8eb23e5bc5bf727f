/*
 * Renders `ModalBase` in jsdom and checks how it requests closing, what its header shows and which
 * header style wins. Slides are ended by hand after opening and closing, as the layer waits for
 * that event.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { Text } from 'react-native'
import { ModalBase, type ModalBaseProps } from './ModalBase'

/** jsdom never fires the end of the slide animation. */
const endSlide = () => document.querySelectorAll('body > div > div').forEach((layer) => fireEvent.animationEnd(layer))

/**
 * The given props are spread last, so an explicit `title: undefined` removes the default title.
 */
function open(props: Partial<ModalBaseProps> = {}) {
  const onClose = jest.fn()
  const modal = render(
    <ModalBase title="Search" isOpen onClose={onClose} {...props}>
      <Text>content</Text>
    </ModalBase>,
  )
  endSlide()
  return { onClose, ...modal }
}

// The router gives each history entry a state; one without counts as a URL that the customer has entered.
beforeAll(() => window.history.replaceState({}, ''))

test('close button, Escape and browser back request closing; the caller decides', async () => {
  const user = userEvent.setup()
  const { onClose, rerender } = open()
  await user.click(screen.getByRole('button', { name: 'Close' }))
  await user.keyboard('{Escape}')
  window.history.back()
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(3))
  // The caller has not closed the modal, so a second step back must reach it as well.
  window.history.back()
  // Four empty argument lists: the press event must not leak into `onClose`.
  await waitFor(() => expect(onClose.mock.calls).toEqual([[], [], [], []]))
  expect(screen.getByText('content')).toBeTruthy()

  rerender(<ModalBase title="Search" isOpen={false} onClose={onClose} />)
  // The layer stays mounted while it slides out, so the dialog is gone only after this.
  endSlide()
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('without a close button the back key still works, and without a title the header is empty', async () => {
  const { onClose } = open({ hideCloseButton: true, title: undefined })
  expect(screen.queryByRole('button')).toBeNull()
  expect(screen.queryByRole('heading')).toBeNull()
  window.history.back()
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1))
})

test("the caller's header style overrides the registration style", () => {
  open({ register: true, additionalHeaderStyle: { container: { backgroundColor: 'rgb(1, 2, 3)' } } })
  // From the heading up: the title's container, then the header that carries the background.
  const header = screen.getByRole('heading').parentElement!.parentElement!
  expect(getComputedStyle(header).backgroundColor).toBe('rgb(1, 2, 3)')
})
