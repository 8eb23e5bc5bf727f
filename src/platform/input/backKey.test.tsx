/*
 * Checks who gets a back press and which page the browser ends on, using the window's history. One
 * list collects the names of handlers that took a press and of pages that a history step reached,
 * so its order tells the whole course of a test. Before each test three pages are opened, which
 * leaves 'event' on top.
 */
import { waitFor } from '@testing-library/react'
import { browserPages, addBackKeyHandler } from './backKey.web'

/** Handled presses, and pages that the browser went back to. */
let seen: unknown[] = []
window.addEventListener('popstate', ({ state }) => seen.push((state as { page?: string } | null)?.page))

/**
 * `push` returns the new length, which is above 0, so this handler takes every press.
 */
const taking = (name: string) => addBackKeyHandler(() => seen.push(name) > 0)
/**
 * History steps finish later, so the list is polled until it matches.
 */
const then = (...events: string[]) => waitFor(() => expect(seen).toEqual(events))

beforeEach(() => {
  for (const name of ['home', 'sport', 'event']) browserPages.open({ page: name }, `#/${name}`)
  seen = []
})

test('the newest handler gets the key, and the page stays until no handler is left', async () => {
  const letGo = taking('modal')
  const letGoOfAlert = taking('alert')
  window.history.back()
  await then('alert')
  letGoOfAlert()
  window.history.back()
  await then('alert', 'modal')
  letGo()
  window.history.back()
  await then('alert', 'modal', 'sport')
  window.history.back()
  await then('alert', 'modal', 'sport', 'home')
})

test('Forward leaves a page where a modal was open', async () => {
  // Registered and released at once: the handler is gone, but its copy of 'event' stays in the
  // history.
  taking('modal')()
  browserPages.open({ page: 'account' }, '#/account')
  window.history.back()
  await then('event')
  // Leads from the copy at place 3 to 'account' at 4 when counting starts at 0; the higher place
  // shows that this is no back press.
  window.history.forward()
  await then('event', 'account')
})

test('an unhandled press goes one page back', async () => {
  const letGo = addBackKeyHandler(() => false)
  window.history.back()
  await then('sport')
  letGo()
})

test('Escape acts as the back key, but never leaves the page', async () => {
  const escape = () => window.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))
  const letGo = taking('modal')
  escape()
  letGo()
  // Nobody is left to take it, so the list gains nothing.
  escape()
  await then('modal')
})

test("the app's own back navigation bypasses the handlers", async () => {
  const letGo = taking('modal')
  browserPages.open({ page: 'deposit' }, '#/deposit')
  browserPages.back()
  await then('event')
  browserPages.back()
  await then('event', 'sport')
  window.history.back()
  await then('event', 'sport', 'modal')
  letGo()
})
