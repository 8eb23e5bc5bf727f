import { once } from 'node:events'
import { mkdtempSync, mkdirSync, writeFileSync } from 'node:fs'
import { request } from 'node:http'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { brotliDecompressSync } from 'node:zlib'
import { sandboxForTests } from './test/client'

const folder = mkdtempSync(join(tmpdir(), 'web-'))
const entry = 'entry-0123456789abcdef0123456789abcdef.js'
mkdirSync(join(folder, 'web'))
writeFileSync(join(folder, 'secret.txt'), 'secret')
writeFileSync(join(folder, 'web', 'index.html'), '<title>The app</title>')
writeFileSync(join(folder, 'web', 'checkout.html'), '<title>Payment</title>')
writeFileSync(join(folder, 'web', entry), 'run()'.repeat(1000))

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  sandbox = await sandboxForTests({ web: join(folder, 'web') })
})
afterAll(() => sandbox.close())

/** Sends the path verbatim, without the normalisation that `fetch` applies. */
const raw = (path: string, headers: Record<string, string> = {}, method = 'GET') =>
  new Promise<{ status?: number; headers: Record<string, unknown>; body: Buffer }>((resolve, reject) => {
    const options = { port: sandbox.port, host: '127.0.0.1', path, method }
    const sent = request({ ...options, headers: { host: `localhost:${sandbox.port}`, ...headers } }, (reply) => {
      const parts: Buffer[] = []
      reply.on('data', (part: Buffer) => parts.push(part))
      reply.on('end', () => resolve({ status: reply.statusCode, headers: reply.headers, body: Buffer.concat(parts) }))
    })
    sent.on('error', reject).end()
  })

test('parameters are read from URL, form and JSON alike, and "undefined" counts as absent', async () => {
  const name = 'username=alex&password=Sandbox123'
  const { form, ask, post } = sandbox
  expect(await form('login', { username: 'alex', password: 'undefined' })).toMatchObject({
    Error: { code: 'USERNAME_EMPTY' },
  })
  expect(await ask(`/sportsbook/v1/api/login?${name}`, { method: 'POST' })).toHaveProperty('Login.accountId', 1001)
  expect(await post('/sportsbook/v1/api/login', { username: 'alex', password: 'Sandbox123' })).toHaveProperty('Login')
})

test('a JSON request may have no body, but not a malformed one', async () => {
  const headers = { 'content-type': 'application/json' }
  const address = `${sandbox.site}/sportsbook/api/public/whats-my-segment?brandId=1&siteId=`
  expect((await fetch(address, { method: 'POST', headers })).status).toBe(200)
  expect((await fetch(address, { method: 'POST', headers, body: '{"a"' })).status).toBe(400)
  expect((await fetch(address, { method: 'POST', headers, body: '{"__proto__":{"a":1}}' })).status).toBe(400)
})

test.each(['http', 'https'])('behind a proxy that speaks %s, the URLs in replies do too', async (scheme) => {
  const { body } = await raw('/sportsbook/api/public/whats-my-segment', { 'x-forwarded-proto': scheme }, 'POST')
  expect(new Set(String(body).match(/https?:\/\/(localhost|127)/g))).toEqual(
    new Set([`${scheme}://localhost`, `${scheme}://127`]),
  )
})

test("a request's next replies can be delayed, dropped or overridden", async () => {
  const { control, login, form, ask } = sandbox
  const { sessionToken } = await login.call(sandbox, 'alex')
  const balance = () => form('getBalance', { sessionToken })

  await control('next', { request: 'getBalance', reply: { Error: { code: 'NOT_TODAY' } }, username: 'alex' })
  expect(await balance()).toEqual({ Error: { code: 'NOT_TODAY' } })
  expect(await balance()).toHaveProperty('AccountBalance')

  await control('next', { request: 'getBalance', delayMs: 150 })
  const asked = Date.now()
  expect(await balance()).toHaveProperty('AccountBalance')
  expect(Date.now() - asked).toBeGreaterThanOrEqual(145)

  await control('next', { request: 'getBalance', status: 500, reply: 'no JSON at all' })
  await expect(balance()).rejects.toThrow('JSON')

  await control('next', { request: 'saveAccountEntitlement', resent: true })
  const claim = { sessionToken, bonusCode: 'FREE10' }
  expect(await form('saveAccountEntitlement', claim)).toHaveProperty('Error.code', 'BONUS_NOT_CLAIMABLE')
  expect(sandbox.world.accounts.find('alex')?.wallets.FREEBET).toBe(3000)

  // A dropped reply is not a refusal: the request was processed.
  await control('next', { request: 'logout', drop: true })
  await expect(form('logout', { sessionToken })).rejects.toThrow('fetch failed')
  expect(await balance()).toHaveProperty('Error.code', 'NOT_LOGGED_IN')

  expect(await control('next', { request: 'getBalence' })).toHaveProperty('Error.code', 'BAD_REQUEST')
  expect(await ask('/sandbox/state')).toHaveProperty('forcedReplies', [])
})

test('maintenance closes requests and streams, but neither the app nor the control requests', async () => {
  const stream = await sandbox.listen('/sportsbook-streaming-ws')
  await sandbox.control('maintenance', { on: true })
  expect(await stream.closed).toBe(1012)
  const probe = await fetch(`${sandbox.site}/sportsbook/v1/api/keepAlive`, {
    method: 'HEAD',
    headers: { origin: 'http://localhost:8081' },
  })
  expect(probe.status).toBe(503)
  expect(probe.headers.get('access-control-allow-origin')).toBe('http://localhost:8081')
  await expect(sandbox.listen('/sportsbook-streaming-ws')).rejects.toThrow('503')
  expect(await (await fetch(sandbox.site)).text()).toContain('The app')
  await sandbox.control('maintenance', { on: false })
  expect((await fetch(`${sandbox.site}/core/tree`)).status).toBe(200)
})

test.each([
  ['a page of another site', '/core/tree', { origin: 'https://elsewhere.example' }, 'GET', 403],
  ['a name that only looks local', '/core/tree', { origin: 'http://localhost.elsewhere.example' }, 'GET', 403],
  ['control by another name of this machine', '/sandbox/state', { host: 'elsewhere.example' }, 'GET', 403],
  ['control by a form', '/sandbox/reset', { 'content-type': 'text/plain' }, 'POST', 415],
  ['control through a proxy', '/sandbox/outbox', { 'x-forwarded-proto': 'http' }, 'GET', 403],
  ['an unknown request', '/payment/rest/nothing', {}, 'GET', 404],
])('%s is refused', async (_, path, headers, method, status) => {
  expect((await raw(path, headers as Record<string, string>, method)).status).toBe(status)
})

test("the app's files are compressed, cached long when hashed, and the only ones served", async () => {
  const script = await raw(`/${entry}`, { 'accept-encoding': 'gzip, br' })
  expect(script.headers).toMatchObject({
    'content-encoding': 'br',
    'cache-control': expect.stringContaining('immutable'),
  })
  expect(brotliDecompressSync(script.body).toString()).toBe('run()'.repeat(1000))
  expect((await raw('/')).headers['cache-control']).toBe('no-cache')
  for (const path of ['/../secret.txt', '/%2e%2e/secret.txt', '/..%2fsecret.txt'])
    expect((await raw(path)).body.toString()).not.toContain('secret</')
  expect((await raw('/<script>alert(1)</script>')).body.toString()).not.toContain('<script>alert')
})

test.each([
  ['with a password in the URL', '/sportsbook/api/public/2fa/isRegisteredAuthy?username=alex&password=Sandbox123'],
  ['that is refused', '/sportsbook/v1/api/getBalance?sessionToken=ended'],
])('no cache keeps a reply %s', async (_, path) => {
  expect((await raw(path, {}, path.includes('getBalance') ? 'POST' : 'GET')).headers['cache-control']).toBe('no-store')
})

test('an unchanged sports reply is not sent again', async () => {
  const first = await raw('/core/tree', { 'accept-encoding': 'gzip' })
  expect(first.headers['content-encoding']).toBe('gzip')
  const again = await raw('/core/tree', { 'if-none-match': String(first.headers.etag) })
  expect([again.status, again.body.length]).toEqual([304, 0])
})

test.each([
  ['/%73andbox/outbox', { host: 'evil.example' }, 'GET', 403],
  ['/%73andbox/maintenance', { 'content-type': 'text/plain' }, 'POST', 415],
  ['/sportsbook/v1/api/login', { origin: 'null' }, 'POST', 403],
  ['/gateway/none', { origin: 'null' }, 'POST', 404],
  ['/s3/velmora/safer-gambling.mp4', { origin: 'null' }, 'GET', 200],
])('the guards judge %s as the router reads it', async (path, headers, method, status) => {
  expect((await raw(path, headers, method)).status).toBe(status)
})

test('an encoded path does not get past maintenance', async () => {
  await sandbox.control('maintenance', { on: true })
  const { status } = await raw('/%73portsbook/v1/api/login', {}, 'POST')
  await sandbox.control('maintenance', { on: false })
  expect(status).toBe(503)
})

test('a monitor that names no host gets the app', async () => {
  const socket = connect(sandbox.port, '127.0.0.1', () => socket.write('GET / HTTP/1.0\r\n\r\n'))
  const [reply] = await once(socket, 'data')
  socket.destroy()
  expect(String(reply)).toMatch('200 OK')
})

test.each(['/', '/index.html', '/%73andbox', '/reset-password'])('no other site may frame %s', async (path) => {
  expect((await raw(path)).headers).toMatchObject({
    'content-security-policy': expect.stringContaining("frame-ancestors 'self'"),
    'x-content-type-options': 'nosniff',
    'referrer-policy': 'strict-origin-when-cross-origin',
  })
})

test("only the app may frame the checkout, and it has one name: the other is the providers'", async () => {
  const app = `http://localhost:${sandbox.port}`
  for (const name of ['localhost', '127.0.0.1']) {
    const { headers } = await raw('/checkout.html', { host: `${name}:${sandbox.port}` })
    expect(headers['content-security-policy']).toBe(`frame-ancestors ${app}; object-src 'none'`)
  }
  const { status, headers } = await raw('/?link=app://home', { host: `127.0.0.1:${sandbox.port}` })
  expect([status, headers.location]).toEqual([302, `${app}/?link=app://home`])
})

test.each([
  ['application/pdf', 5_242_880, 200],
  ['image/png', 5_242_881, 413],
  ['text/html', 10, 400],
])('an upload of type %s and %i bytes is answered with %i', async (type, size, status) => {
  const { sessionToken } = await sandbox.login('alex')
  const body = new FormData()
  body.append('file', new Blob([new Uint8Array(size)], { type }), 'passport')
  body.append('proofType', 'ID')
  const reply = await fetch(`${sandbox.site}/kyc/rest/documents/upload`, {
    method: 'POST',
    headers: { sessionToken },
    body,
  })
  expect(reply.status).toBe(status)
})
