/*
 * Turns rows of a service table into Fastify routes that share one handler. It merges the
 * parameters, finds the session by its token and asks the world for a forced reply to this service
 * and user. Then it computes the row's answer, unless a forced reply takes its place. `send` maps
 * the outcome to HTTP, while a `Refusal` leaves the handler as an exception.
 */
import { setTimeout as wait } from 'node:timers/promises'
import type { ForcedReply } from '@sandbox/world/ForcedReplies'
import type { World } from '@sandbox/world/World'
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'
import { Content } from './Content'
import { providerOf } from './origins'
import { mergeParameters, read } from './parameters'
import { plainReply } from './plainReply'
import { Redirect } from './Redirect'
import { Refusal } from './Refusal'
import { families, type Family, type Service } from './service'

declare module 'fastify' {
  interface FastifyContextConfig {
    family?: Family
    /** The service's name. */
    name?: string
  }
}

/** No other server has these. */
const ownFamilies: readonly Family[] = ['core', 'sandbox']

const notLoggedIn = (family: Family) =>
  new Refusal({ Error: { code: 'NOT_LOGGED_IN', value: 'Please log in' } }, family === 'core' ? 401 : 200)

/** A proxy that speaks TLS says so: the app opens no plain page of a remote host. */
const siteOf = ({ headers, host }: FastifyRequest) =>
  `${headers['x-forwarded-proto'] === 'https' ? 'https' : 'http'}://${host}`

/**
 * `POST core/a/b` gives the method `POST`, the family `core` and the URL `families.core` followed
 * by `/a/b`. Without a slash, the URL is the family's prefix alone.
 */
function urlOf(at: string) {
  const [method = '', place = ''] = at.split(' ')
  const slash = place.indexOf('/')
  const family = (slash < 0 ? place : place.slice(0, slash)) as Family
  return { method, family, url: families[family] + (slash < 0 ? '' : place.slice(slash)) }
}

/** Registers every service row, with one code path for parameters, session, refusals and forced replies. */
export function serve(app: FastifyInstance, world: World, services: readonly Service[]) {
  for (const row of services) {
    const { method, family, url } = urlOf(row.at)
    app.route({
      method,
      url,
      config: { family, name: row.name },
      handler: async (request, reply) => {
        const params = mergeParameters(request.query, request.body, request.params)
        const header = request.headers.sessiontoken
        // An empty header counts as none, so the parameter is used then.
        const token = (typeof header === 'string' && header) || params.sessionToken
        const findSession = () => (typeof token === 'string' ? world.accounts.sessionOf(token) : undefined)
        // Before a login there is no session, so the name in the parameters is what ties a forced
        // reply to a user.
        const username = findSession()?.account.username ?? params.username
        const forced = world.forced.take(row.name, typeof username === 'string' ? username : undefined)

        const answer = async () => {
          // Looked up anew on each run: with `resent`, the answer can run twice, and the first run
          // may have changed the session.
          const session = findSession()
          if (row.session === 'needed' && !session) throw notLoggedIn(family)
          const site = siteOf(request)
          return row.answer({
            world,
            params: read(row.reads ?? {}, params),
            session: row.session === 'none' ? undefined : session,
            site,
            provider: providerOf(site),
          })
        }
        if (forced) return answerForced(reply, forced, answer)
        const body = await answer()
        return send(reply, world.isPlain && !ownFamilies.includes(family) ? plainReply(row.name, body) : body)
      },
    })
  }
}

function send(reply: FastifyReply, body: unknown) {
  if (body instanceof Redirect) return reply.redirect(body.url)
  if (body instanceof Content && body.maxAge) reply.header('Cache-Control', `max-age=${body.maxAge}`)
  if (body instanceof Content) return reply.status(body.status).type(body.type).send(body.data)
  if (typeof body === 'string') return reply.type('text/plain; charset=utf-8').send(body)
  return reply.send(body ?? '')
}

async function answerForced(reply: FastifyReply, forced: ForcedReply, answer: () => Promise<unknown>) {
  // A forced status alone also replaces the answer, with an empty body.
  const instead = forced.reply !== undefined || forced.status !== undefined
  let body: unknown
  let refusal: unknown
  // Carries the request out an extra time and ignores its failure. When `instead` is set this is
  // the only run: the work is done, yet the client gets the forced reply.
  if (forced.resent) await answer().catch(() => {})
  try {
    body = instead ? (forced.reply ?? '') : await answer()
  } catch (error) {
    // Kept for later, so that the delay and the dropped connection apply to refusals too.
    refusal = error
  }
  if (forced.delayMs) await wait(forced.delayMs)
  if (forced.drop) {
    // Tells Fastify that it must not send a reply of its own, as the socket is written to
    // directly.
    reply.hijack()
    // Sends invalid HTTP: browsers automatically resend a request whose connection closes silently.
    reply.raw.socket?.end('lost')
    return reply
  }
  if (refusal) throw refusal
  if (forced.status) reply.status(forced.status)
  return send(reply, body)
}
