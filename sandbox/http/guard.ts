import type { Log } from '@sandbox/log'
import type { World } from '@sandbox/world/World'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { CHAT_PATH } from '@/core/wire/wireChat'
import { hostnameOf, isLoopback, isTrustedOrigin } from './origins'
import { errorBody } from './Refusal'
import { families } from './service'

export const streamPaths = {
  sports: '/sportsbook-streaming-ws',
  account: '/websocket',
  chat: CHAT_PATH,
  liveTables: '/live-tables',
}

export const pathOf = (request: FastifyRequest) => request.url.split('?', 1)[0] ?? ''

/** The pattern of the route that will answer. The router decodes the path, so the raw one is no basis for a check. */
export const routedPathOf = (request: FastifyRequest) => request.routeOptions.url ?? pathOf(request)

const isWithin = (path: string, prefix: string) => path === prefix || path.startsWith(`${prefix}/`)

/** Whether the path belongs to a service, not to the website. */
export const isService = (path: string) => Object.values(families).some((prefix) => prefix && isWithin(path, prefix))

/**
 * Pages that the app builds have no origin in a browser. They call gateways and chat providers, and play films from the
 * image host.
 */
export const mayCall = (request: FastifyRequest, host: string) =>
  isTrustedOrigin(request.headers.origin, host) ||
  (request.headers.origin === 'null' &&
    ['/gateway', '/chat', '/s3'].some((prefix) =>
      isWithin(request.method === 'OPTIONS' ? pathOf(request) : routedPathOf(request), prefix),
    ))

type Answer = [status: number, code: string, value: string]

/** What a proxy adds to a request. Behind one, anybody's request comes from this machine. */
const proxyHeader = /^(via|forwarded|x-forwarded-.+|x-real-ip)$/

/**
 * Control requests can change anything, so they are accepted only from this machine, and never from a foreign origin.
 */
function refuseControl(request: FastifyRequest): Answer | undefined {
  const { origin, 'content-type': type } = request.headers
  const names = [
    request.ip,
    hostnameOf(`http://${request.host}`),
    origin === undefined ? 'localhost' : hostnameOf(origin),
  ]
  const isProxied = Object.keys(request.headers).some((name) => proxyHeader.test(name))
  if (isProxied || !names.every((name) => name !== undefined && isLoopback(name)))
    return [403, 'FORBIDDEN', 'Only from this machine']
  // A page can post a form to any URL, but JSON only after a CORS preflight.
  if (request.method === 'POST' && !type?.startsWith('application/json')) return [415, 'BAD_REQUEST', 'Send JSON']
  return undefined
}

function refuse(request: FastifyRequest, world: World, host: string): Answer | undefined {
  const path = routedPathOf(request)
  if (!mayCall(request, host)) return [403, 'FORBIDDEN', 'Unknown origin']
  if (isWithin(path, families.sandbox)) return refuseControl(request)
  const closed = world.maintenance && (isService(path) || Object.values(streamPaths).includes(path))
  return closed ? [503, 'MAINTENANCE', 'Back soon'] : undefined
}

/** Rejects requests that are not allowed, or not now, and logs how each request ended. */
export function guard(app: FastifyInstance, world: World, host: string, log: Log) {
  app.addHook('onRequest', async (request, reply) => {
    // Clients take the time from it, as a device's own clock may be wrong.
    reply.header('Date', new Date(world.clock.now()).toUTCString())
    const refusal = refuse(request, world, host)
    if (!refusal) return undefined
    const [status, code, value] = refusal
    // Nothing else closes the connection of a refused upgrade.
    if (request.headers.upgrade) reply.raw.once('finish', () => request.raw.socket.destroy())
    return reply.status(status).send(errorBody(code, value))
  })
  app.addHook('onResponse', async (request, reply) => {
    // Logs the route pattern, as URL segments can be secret too.
    log.request(request.method, routedPathOf(request), reply.statusCode, reply.elapsedTime)
  })
}
