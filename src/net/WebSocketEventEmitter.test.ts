import { WebSocketEventEmitter } from './WebSocketEventEmitter'

const bus = WebSocketEventEmitter.getInstance()

test('there is one bus', () => {
  expect(() => new WebSocketEventEmitter()).toThrow('Error: Instantiation failed: Use getInstance() instead of new.')
  expect(WebSocketEventEmitter.getInstance()).toBe(bus)
})

test('a listener leaves without the others of its name; off takes all', () => {
  const heard: string[] = []
  const leave = bus.on('news', () => heard.push('first'))
  bus.on('news', () => heard.push('second'))
  bus.emit('news', null)
  leave()
  leave()
  bus.emit('news', null)
  expect(heard).toEqual(['first', 'second', 'second'])

  expect(bus._has('news')).toBe(true)
  bus.off('news')
  expect(bus._has('news')).toBe(false)
  bus.emit('news', null)
  expect(heard).toHaveLength(3)
})

test('listeners may come and go while an event is told', () => {
  const heard: string[] = []
  const leave = bus.on('turn', () => {
    heard.push('once')
    leave()
    bus.on('turn', () => heard.push('later'))
  })
  bus.on('turn', () => heard.push('beside'))
  bus.emit('turn', null)
  expect(heard).toEqual(['once', 'beside'])
})
