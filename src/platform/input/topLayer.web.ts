import { addBackKeyHandler } from './backKey.web'

/** The open modals, in the order of opening. react-native-web mounts each as a child of the body. */
const layers: HTMLElement[] = []
let pinned: HTMLElement | undefined

const layerOf = (view: unknown) => (view as HTMLElement).closest<HTMLElement>('body > *')!

/** Only the top layer can be reached by keys and screen readers. */
function update(): void {
  const top = pinned ?? layers.at(-1)
  for (const layer of document.body.children) layer.toggleAttribute('inert', top !== undefined && layer !== top)
}

/** Takes everything beneath the modal that holds `view` out of reach. Returns a disposer. */
export function coverPage(view: unknown): () => void {
  const layer = layerOf(view)
  layers.push(layer)
  update()
  return () => {
    layers.splice(layers.indexOf(layer), 1)
    update()
    // It may still be sliding out.
    layer.toggleAttribute('inert', true)
  }
}

/** Keeps the modal that holds `view` above all others, including those that open later. Returns a disposer. */
export function keepOnTop(view: unknown, onBackKey: () => void): () => void {
  const layer = layerOf(view)
  Object.assign(layer.style, { position: 'relative', zIndex: 10_000 })
  pinned = layer
  update()
  const releaseBackKey = addBackKeyHandler(() => {
    onBackKey()
    return true
  }, true)
  return () => {
    releaseBackKey()
    pinned = undefined
    update()
    // A modal that opened meanwhile could not take the focus.
    if (layer.nextElementSibling) document.body.lastElementChild?.querySelector<HTMLElement>('[tabindex="0"]')?.focus()
  }
}
