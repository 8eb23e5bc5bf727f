import { acrossOutage } from './acrossOutage'
import { sportWS } from './sportWS'

const reconnect = () => void (sportWS.socket.openings += 1)

test.each([
  { what: 'that fails on a working connection is not repeated', breaks: [], calls: 1 },
  { what: 'is repeated when the connection has come back since', breaks: [reconnect], calls: 2 },
])('a load $what', async ({ breaks, calls }) => {
  const load = jest.fn(async () => {
    breaks.shift()?.()
    throw new Error('no answer')
  })
  await expect(acrossOutage(load)).rejects.toThrow('no answer')
  expect(load).toHaveBeenCalledTimes(calls)
})

test('an answer shows that the network is back, so the stream no longer waits for its next attempt', async () => {
  const hurry = jest.spyOn(sportWS.socket, 'hurry')
  expect(await acrossOutage(async () => 'answer')).toBe('answer')
  expect(hurry).toHaveBeenCalled()
})
