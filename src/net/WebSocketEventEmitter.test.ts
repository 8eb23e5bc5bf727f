import { WebSocketEventEmitter } from './WebSocketEventEmitter'

const bus = WebSocketEventEmitter.getInstance()

test('there is one bus', () => {
  expect(() => new WebSocketEventEmitter()).toThrow('Error: Instantiation failed: Use getInstance() instead of new.')
  expect(WebSocketEventEmitter.getInstance()).toBe(bus)
})

test('a listener can be removed on its own; off removes all of a name', () => {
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

test('listeners may be added and removed during an emit', () => {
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
