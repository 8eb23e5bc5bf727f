import { NoAnswerError, RefusedError } from '@/core/errors'
import { acrossOutage } from './acrossOutage'
import { sportWS } from './sportWS'

const noAnswer = new NoAnswerError('no answer')
const refused = new RefusedError({}, 400)

test.each([
  { what: 'without an answer on a working connection is not repeated', error: noAnswer, reconnects: false, calls: 1 },
  { what: 'is repeated once when the connection has come back since', error: noAnswer, reconnects: true, calls: 2 },
  { what: 'that the server has refused is not repeated', error: refused, reconnects: true, calls: 1 },
])('a load $what', async ({ error, reconnects, calls }) => {
  const load = jest.fn(async () => {
    if (reconnects) sportWS.socket.openings += 1
    throw error
  })
  await expect(acrossOutage(load)).rejects.toBe(error)
  expect(load).toHaveBeenCalledTimes(calls)
})

test('an answer shows that the network is back, so the stream no longer waits for its next attempt', async () => {
  const hurry = jest.spyOn(sportWS.socket, 'hurry')
  expect(await acrossOutage(async () => 'answer')).toBe('answer')
  expect(hurry).toHaveBeenCalled()
})
