import { videoState, type VideoEvent } from '@/cms/widgets/video/videoState'
import { saferGamblingApi } from '@/net/requests/saferGambling'
import { loginStore } from '@/session/login/loginStore'
import { ResponsibleGamingVideoModalPM } from './ResponsibleGamingVideoModalPM'

jest.mock('@/platform/secureStorage')

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

test.each<[string, VideoEvent[], [atOnce: boolean, later: boolean]]>([
  ['never loads', [], [false, true]],
  ['fails', [{ type: 'failed' }], [true, true]],
  ['stalls while playing', [{ type: 'ready' }, { type: 'loading' }], [false, true]],
  ['plays', [{ type: 'ready' }], [false, false]],
])('a compulsory video that %s can be put off or not, and is never reported as watched', (_, events, expected) => {
  const report = jest.spyOn(saferGamblingApi, 'logRgVideoWatched')
  loginStore.videoModalVisible = true
  const pm = new ResponsibleGamingVideoModalPM()
  pm.mount()
  for (const event of events) videoState.onEvent(event)
  const atOnce = pm.canPostpone
  jest.advanceTimersByTime(10_000)
  expect([atOnce, pm.canPostpone]).toEqual(expected)

  pm.onClose()
  expect(loginStore.videoModalVisible).toBe(true)
  if (pm.canPostpone) pm.onPostpone()
  expect([loginStore.videoModalVisible, report.mock.calls]).toEqual([!expected[1], []])
})
