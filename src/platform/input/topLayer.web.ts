import { addBackKeyHandler } from './backKey.web'

/**
 * Keeps the modal that holds `view` above all others, including those that open later, and gives it the focus and the
 * back key. react-native-web mounts each modal as a child of the body, and lets the newest take both. Returns a disposer.
 */
export function keepOnTop(view: unknown, onBackKey: () => void): () => void {
  const layer = (view as HTMLElement).closest<HTMLElement>('body > *')!
  Object.assign(layer.style, { position: 'relative', zIndex: 10_000 })
  const setOthersInert = (inert: boolean) => {
    for (const other of document.body.children) if (other !== layer) other.toggleAttribute('inert', inert)
  }
  setOthersInert(true)
  const laterModals = new MutationObserver(() => setOthersInert(true))
  laterModals.observe(document.body, { childList: true })
  const releaseBackKey = addBackKeyHandler(() => {
    onBackKey()
    return true
  }, true)
  return () => {
    releaseBackKey()
    laterModals.disconnect()
    setOthersInert(false)
    // A modal that opened meanwhile could not take the focus.
    if (layer.nextElementSibling) document.body.lastElementChild?.querySelector<HTMLElement>('[tabindex="0"]')?.focus()
  }
}
