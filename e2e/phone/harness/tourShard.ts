import { takeTour, tours, type Guide } from '../../tour/tour'
import { journey } from './journey'
import type { Element, Phone } from './Phone'

const isSpinner = ({ type, props }: Element) => type === 'ActivityIndicator' || props.accessibilityLabel === 'Loading'

const guideOf = (phone: Phone): Guide => ({
  async run(load, call, input) {
    const [{ runInAction }, exports] = await Promise.all([import('mobx'), load()])
    phone.load.press()
    return runInAction(() => call(exports, input!))
  },
  async look(at) {
    const [root] = await phone.until(() => [at === 'top' ? (phone.modal ?? phone.screen) : phone[at]])
    if (!root) return undefined
    const [error] = root.queryAll(({ props }) => props.testID === 'error-state')
    return {
      text: phone.textOf(root),
      error: error && phone.textOf(error),
      hasWebView: root.queryAll(({ props }) => props.testID === 'web-view').length > 0,
      isLoading: root.queryAll(isSpinner).length > 0,
    }
  },
  async dismiss() {
    const { onRequestClose, onAccessibilityEscape } = phone.modal?.props ?? {}
    ;(onRequestClose ?? onAccessibilityEscape)?.()
  },
})

const shards = 3

/** Registers every third tour. Jest runs only files in parallel, so the tours are spread over three. */
export function tourShard(shard: 1 | 2 | 3): void {
  for (const { name, profile } of tours.filter((_, index) => index % shards === shard - 1))
    journey(
      name,
      async (phone) => {
        await phone.launch()
        await (await import('@/base/hook')).startLateFeatures()
        await takeTour(guideOf(phone), phone.sandbox.world)
      },
      { world: { profile } },
    )
}
