/*
 * Drives the back key handling through history steps and checks the order of what follows.
 * Handlers and this file's own popstate listener write into one list, so a taken press shows as a
 * handler's name and a step to a page as that page's name. Tests begin on 'event', with 'sport'
 * and 'home' below it.
 */
import { waitFor } from '@testing-library/react'
import { browserPages, addBackKeyHandler } from './backKey.web'

/** Presses that somebody took, and pages that the browser went back to. */
let seen: unknown[] = []
// Added after the imported module's listener, so a press that one stops never arrives here.
window.addEventListener('popstate', ({ state }) => seen.push((state as { page?: string } | null)?.page))

const taking = (name: string) => addBackKeyHandler(() => seen.push(name) > 0)
const then = (...events: string[]) => waitFor(() => expect(seen).toEqual(events))

beforeEach(() => {
  for (const name of ['home', 'sport', 'event']) browserPages.open({ page: name }, `#/${name}`)
  seen = []
})

test('the last who asked gets the key, and the page stays until nobody wants it', async () => {
  const letGo = taking('modal')
  const letGoOfAlert = taking('alert')
  window.history.back()
  await then('alert')
  letGoOfAlert()
  window.history.back()
  await then('alert', 'modal')
  letGo()
  // A copy still covers 'event': this step uncovers it, finds no taker and goes on to 'sport'.
  window.history.back()
  await then('alert', 'modal', 'sport')
  window.history.back()
  await then('alert', 'modal', 'sport', 'home')
})

test('a press that nobody takes goes one page back', async () => {
  const letGo = addBackKeyHandler(() => false)
  window.history.back()
  await then('sport')
  letGo()
})

test('Escape is the back key of keyboards, and leaves the page alone', async () => {
  const escape = () => window.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))
  const letGo = taking('modal')
  escape()
  letGo()
  escape()
  await then('modal')
})

test("the app's own steps ask nobody, even while somebody waits", async () => {
  const letGo = taking('modal')
  browserPages.open({ page: 'deposit' }, '#/deposit')
  // Two entries back, past the copy that covers 'deposit'.
  browserPages.back()
  await then('event')
  browserPages.back()
  await then('event', 'sport')
  window.history.back()
  await then('event', 'sport', 'modal')
  letGo()
})
