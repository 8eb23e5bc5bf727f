import { modalStops, tourist } from '../tour/stops'
import { tourModal, tourRoutes, type Guide } from '../tour/tour'
import { journey } from './harness/journey'
import type { Element, Phone } from './harness/Phone'

const isSpinner = ({ type, props }: Element) => type === 'ActivityIndicator' || props.accessibilityLabel === 'Loading'

const guideOf = (phone: Phone): Guide => ({
  async run(load, call, input) {
    const [{ runInAction }, exports] = await Promise.all([import('mobx'), load()])
    await (await import('@/base/hook')).startLateFeatures()
    return runInAction(() => call(exports, input!))
  },
  async look(at) {
    const root = await phone.until(() => [at === 'page' ? phone.page : phone.modal]).then(([element]) => element)
    return (
      root && {
        text: phone.textOf(root),
        hasWebView: root.queryAll(({ props }) => props.testID === 'web-view').length > 0,
        isLoading: root.queryAll(isSpinner).length > 0,
      }
    )
  },
})

journey('tour: every route', async (phone) => {
  await phone.launch(tourist)
  await tourRoutes(guideOf(phone), phone.sandbox.world)
})

for (const [name, stop] of Object.entries(modalStops))
  journey(`tour: the modal ${name}`, async (phone) => {
    await phone.launch(stop.username)
    await tourModal(guideOf(phone), stop)
  })
