import type { Log } from '@sandbox/log'
import type { World } from '@sandbox/world/World'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { hostnameOf, isLoopback, isTrustedOrigin } from './origins'
import { errorBody } from './Refusal'
import { families } from './service'

export const streamPaths = { sports: '/sportsbook-streaming-ws', account: '/websocket' }

export const pathOf = (request: FastifyRequest) => request.url.split('?', 1)[0] ?? ''

/** The pattern of the route that will answer. The router decodes the path, so the raw one is no basis for a check. */
export const routedPathOf = (request: FastifyRequest) => request.routeOptions.url ?? pathOf(request)

const isWithin = (path: string, prefix: string) => path === prefix || path.startsWith(`${prefix}/`)

/** Whether the path belongs to a service, not to the web site. */
export const isService = (path: string) => Object.values(families).some((prefix) => prefix && isWithin(path, prefix))

/** Gateways and chat providers are also called by pages that the app builds, which have no origin in a browser. */
export const mayCall = (request: FastifyRequest, host: string) =>
  isTrustedOrigin(request.headers.origin, host) ||
  (request.headers.origin === 'null' &&
    ['/gateway', '/chat'].some((prefix) =>
      isWithin(request.method === 'OPTIONS' ? pathOf(request) : routedPathOf(request), prefix),
    ))

type Answer = [status: number, code: string, value: string]

/** Control requests change everything, so they answer to this machine only, and never to a page from elsewhere. */
function refuseControl(request: FastifyRequest): Answer | undefined {
  const { origin, 'content-type': type } = request.headers
  const names = [
    request.ip,
    hostnameOf(`http://${request.host}`),
    origin === undefined ? 'localhost' : hostnameOf(origin),
  ]
  if (!names.every((name) => name !== undefined && isLoopback(name)))
    return [403, 'FORBIDDEN', 'Only from this machine']
  // A page can send a form to any address, but JSON only after asking.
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

/** Turns away who may not ask, or not now, and tells the log how every request ended. */
export function guard(app: FastifyInstance, world: World, host: string, log: Log) {
  app.addHook('onRequest', async (request, reply) => {
    const refusal = refuse(request, world, host)
    if (!refusal) return undefined
    const [status, code, value] = refusal
    // Nobody else ends the connection of a stream that is refused.
    if (request.headers.upgrade) reply.raw.once('finish', () => request.raw.socket.destroy())
    return reply.status(status).send(errorBody(code, value))
  })
  app.addHook('onResponse', async (request, reply) => {
    // The pattern of the address, as parts of an address can be secret too.
    log.request(request.method, routedPathOf(request), reply.statusCode, reply.elapsedTime)
  })
}
