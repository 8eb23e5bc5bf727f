import { hostOf, httpScheme, socketScheme } from './url'

test.each([
  ['localhost', 'http', 'ws'],
  ['localhost:4000', 'http', 'ws'],
  ['velmora.localhost:4000', 'http', 'ws'],
  ['127.0.0.1:4000', 'http', 'ws'],
  ['[::1]:4000', 'http', 'ws'],
  ['sportsbook.example', 'https', 'wss'],
  ['localhost.example', 'https', 'wss'],
  ['127.0.0.1.example', 'https', 'wss'],
  ['192.168.1.5:4000', 'https', 'wss'],
])('%s is reached over %s and %s', (host, http, socket) => {
  expect([httpScheme(host), socketScheme(host)]).toEqual([http, socket])
})

test.each([
  ['https://site.example/home?next=https://other.example', 'site.example'],
  ['https://SITE.example:8443/', 'site.example:8443'],
  ['https://site.example@other.example/', 'other.example'],
  ['http://localhost:4000/home', 'localhost:4000'],
  ['http://site.example/', undefined],
  ['https://localhost:4000/', undefined],
  ['//site.example/', undefined],
  ['/home', undefined],
  ['javascript:alert(1)', undefined],
  ['', undefined],
])('the host of %s is %s', (address, host) => {
  expect(hostOf(address)).toBe(host)
})
