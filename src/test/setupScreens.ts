import './installBrand'

// Without a provider, the package's own hooks throw.
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)

// jsdom has no layout, and lists render no rows without a size, so every element is phone-sized.
const size = { width: 390, height: 844 }

for (const [name, value] of Object.entries({
  clientWidth: size.width,
  clientHeight: size.height,
  offsetWidth: size.width,
  offsetHeight: size.height,
}))
  Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => value })

HTMLElement.prototype.getBoundingClientRect = () =>
  ({ x: 0, y: 0, top: 0, left: 0, right: size.width, bottom: size.height, ...size, toJSON: () => size }) as DOMRect

globalThis.ResizeObserver = class implements ResizeObserver {
  constructor(private report: ResizeObserverCallback) {}
  observe(target: Element) {
    this.report([{ target, contentRect: target.getBoundingClientRect() } as ResizeObserverEntry], this)
  }
  unobserve() {}
  disconnect() {}
}

// Nothing lies at any point.
document.elementFromPoint = () => null
