import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import cors from '@fastify/cors'
import formbody from '@fastify/formbody'
import files from '@fastify/static'
import websocket from '@fastify/websocket'
import fastify, { type FastifyError, type FastifyInstance, type FastifyRequest } from 'fastify'
import { controlPage } from './control/controlPage'
import { controlServices } from './control/controlServices'
import { acceptedEncoding, compress } from './http/encoding'
import { serve } from './http/engine'
import { framedPage } from './http/framedPage'
import { guard, isService, mayCall, pathOf, streamPaths } from './http/guard'
import type { LoadWatch } from './http/LoadWatch'
import { isLoopback } from './http/origins'
import { escapeHtml } from './http/page'
import { errorBody, Refusal } from './http/Refusal'
import { sendSecurityHeaders } from './http/securityHeaders'
import type { Service } from './http/service'
import { readUploads } from './http/upload'
import { watchLoad } from './http/watchLoad'
import { WebApp } from './http/WebApp'
import { consoleLog, silentLog, type Log } from './log'
import { accountServices } from './services/account'
import { accountSecurityServices } from './services/accountSecurity'
import { betServices } from './services/betting/bets'
import { cashoutServices } from './services/betting/cashout'
import { bonusServices } from './services/bonuses'
import { casinoServices } from './services/casino'
import { cmsServices } from './services/cms'
import { documentServices } from './services/documents'
import { historyServices } from './services/history'
import { locationServices } from './services/location'
import { pageServices } from './services/pages'
import { depositServices } from './services/payments/deposits'
import { gatewayServices } from './services/payments/gateways'
import { savedMethodServices } from './services/payments/savedMethods'
import { withdrawalServices } from './services/payments/withdrawals'
import { addressServices } from './services/registration/addresses'
import { identityServices } from './services/registration/identity'
import { identityPageServices } from './services/registration/identityPages'
import { registrationServices } from './services/registration/registration'
import { saferGamblingServices } from './services/saferGambling'
import { scoreboardServices } from './services/scoreboard'
import { segmentServices } from './services/segment'
import { sessionServices } from './services/session'
import { socialServices } from './services/social'
import { sportsServices } from './services/sports'
import { supportChatServices } from './services/supportChat'
import { wheelServices } from './services/wheel'
import { AccountStream } from './streams/AccountStream'
import { ChatStream } from './streams/ChatStream'
import { openLiveTables } from './streams/LiveTablesStream'
import { SportsStream } from './streams/SportsStream'
import { World, type WorldOptions } from './world/World'

export interface SandboxOptions extends WorldOptions {
  /** 0: any free port. */
  port?: number
  host?: string
  /** The URL in mails and pushes. Default: that of `host` and `port`. */
  site?: string
  /** Folder of the built web app. */
  web?: string
  /** Logs nothing, not even refused requests. */
  quiet?: boolean
  /** Logs every request, not only refused ones. */
  logRequests?: boolean
  /** Counts what clients send. */
  load?: LoadWatch
}

export interface Sandbox {
  port: number
  world: World
  openStreams(): number
  close(): Promise<void>
}

const services: readonly Service[] = [
  ...sessionServices,
  ...segmentServices,
  ...sportsServices,
  ...cmsServices,
  ...casinoServices,
  ...accountServices,
  ...accountSecurityServices,
  ...historyServices,
  ...betServices,
  ...cashoutServices,
  ...bonusServices,
  ...wheelServices,
  ...saferGamblingServices,
  ...socialServices,
  ...supportChatServices,
  ...locationServices,
  ...registrationServices,
  ...identityServices,
  ...identityPageServices,
  ...addressServices,
  ...pageServices,
  ...scoreboardServices,
  ...documentServices,
  ...depositServices,
  ...withdrawalServices,
  ...savedMethodServices,
  ...gatewayServices,
]

const refreshStreams = 50
const refreshWorld = 1_000
const startAgain = 1012
const largeReply = 1_024

export async function startSandbox(options: SandboxOptions = {}): Promise<Sandbox> {
  const { port = 0, host = '127.0.0.1', site, web, quiet = false, logRequests = false, load, ...worldOptions } = options
  const log = quiet ? silentLog : consoleLog(logRequests)
  const app = fastify({ bodyLimit: 1024 * 1024, exposeHeadRoutes: false, forceCloseConnections: true })
  const sportsStream = new SportsStream()
  const world = new World(worldOptions, sportsStream)
  sportsStream.attach(world)
  const accountStream = new AccountStream(world)
  const chatStream = new ChatStream(world)
  world.onInterrupt(() => {
    chatStream.closeAll(startAgain)
    sportsStream.closeAll(startAgain)
    accountStream.closeAll(startAgain)
  })

  readBodies(app)
  readUploads(app)
  sendSecurityHeaders(app)
  // Before the guard: to a browser, a refusal without CORS headers looks like a network error.
  await app.register(cors, {
    delegator: async (request: FastifyRequest) => ({
      origin: mayCall(request, host),
      methods: ['GET', 'POST', 'PUT', 'DELETE', 'HEAD'],
      allowedHeaders: ['sessionToken', 'content-type', 'accept'],
      exposedHeaders: ['date'],
      maxAge: 600,
    }),
  })
  guard(app, world, host, log)
  app.register(formbody)
  app.register(websocket, { options: { maxPayload: 256 * 1024, perMessageDeflate: false } })
  if (load) watchLoad(app, load, () => world.timers.now())
  app.register((streams, _, ready) => {
    streams.get(streamPaths.chat, { websocket: true }, (socket) => chatStream.open(socket))
    streams.get(streamPaths.sports, { websocket: true }, (socket) => sportsStream.open(socket))
    streams.get(streamPaths.account, { websocket: true }, (socket) => accountStream.open(socket))
    streams.get(streamPaths.liveTables, { websocket: true }, (socket) => openLiveTables(socket, world))
    ready()
  })

  // Images and videos of the CMS pages. Unknown names get a generated image.
  app.register(files, { root: join(__dirname, 'files'), prefix: '/s3/velmora/', wildcard: false, maxAge: '1h' })

  const names = new Set(services.map(({ name }) => name))
  serve(app, world, [...services, ...controlServices((name) => names.has(name))])
  app.get('/sandbox', (_, reply) => reply.type('text/html').send(controlPage))
  packLargeReplies(app)
  answerTheRest(app, world, web && existsSync(web) ? new WebApp(web) : undefined, log)

  await app.listen({ port, host })
  const address = app.server.address()
  const actualPort = typeof address === 'object' && address ? address.port : port
  world.site = site ?? `http://${isLoopback(host) ? 'localhost' : host}:${actualPort}`

  const stoppers = [
    world.timers.every(refreshStreams, () => sportsStream.flush()),
    world.timers.every(refreshWorld, () => world.chat.tick()),
    world.timers.every(refreshWorld, () => world.cashouts.tick()),
    world.timers.every(refreshWorld, () => world.payments.tick()),
  ]
  if (!options.repeatable) stoppers.push(world.timers.every(refreshWorld, () => world.sports.tick()))
  return {
    port: actualPort,
    world,
    openStreams: () => app.websocketServer.clients.size,
    async close() {
      for (const stop of stoppers) stop()
      chatStream.closeAll(startAgain)
      sportsStream.closeAll(startAgain)
      accountStream.closeAll(startAgain)
      await app.close()
    },
  }
}

/** Clients declare a JSON body even when they send none. */
function readBodies(app: FastifyInstance) {
  const readJson = app.getDefaultJsonParser('error', 'error')
  app.removeContentTypeParser('application/json')
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) => {
    if (body === '') done(null, undefined)
    else void readJson(request, String(body), done)
  })
}

function answerTheRest(app: FastifyInstance, world: World, webApp: WebApp | undefined, log: Log) {
  app.setErrorHandler((error: FastifyError | Refusal, _, reply) => {
    // What a server says counts, and its status may be any.
    if (error instanceof Refusal) return reply.status(world.isPlain ? 500 : error.status).send(error.body)
    const status = error.statusCode ?? 500
    if (status >= 500) log.failure(error)
    return reply.status(status).send(errorBody(status < 500 ? 'BAD_REQUEST' : 'SERVER_ERROR', error.message))
  })
  app.setNotFoundHandler(async (request, reply) => {
    const path = pathOf(request)
    if (isService(path) || !['GET', 'HEAD'].includes(request.method))
      return reply.status(404).send(errorBody('NOT_FOUND', 'No such request'))
    if (webApp && (await webApp.serve(path, request, reply))) return reply
    const { type, data } = framedPage(
      'Velmora',
      `<p>This is <code>${escapeHtml(path)}</code> of the operator's web site.</p>`,
    )
    return reply.type(type).send(data)
  })
}

/** Sports data is compressed and has an ETag, so that an unchanged reply costs nothing. */
function packLargeReplies(app: FastifyInstance) {
  app.addHook('onSend', async (request, reply, payload) => {
    if (request.routeOptions.config.family !== 'core' || typeof payload !== 'string' || reply.statusCode !== 200)
      return payload
    const etag = `"${createHash('sha1').update(payload).digest('base64url')}"`
    reply.header('ETag', etag)
    reply.header('Vary', 'Accept-Encoding, Origin')
    if (request.method === 'GET' && request.headers['if-none-match'] === etag) {
      reply.status(304)
      return ''
    }
    const encoding = payload.length > largeReply && acceptedEncoding(request.headers['accept-encoding'], ['gzip'])
    if (!encoding) return payload
    reply.header('Content-Encoding', encoding)
    reply.removeHeader('Content-Length')
    return compress(Buffer.from(payload), encoding, 1)
  })
}
