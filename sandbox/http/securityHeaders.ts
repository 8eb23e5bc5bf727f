import type { FastifyInstance } from 'fastify'
import { routedPathOf } from './guard'
import { appOf } from './origins'

/**
 * No `script-src` or `frame-src`: a frame made from HTML inherits the app's policy, and its inline scripts and those of
 * whichever provider the server names must run. 'self', because providers return to "/?link=" inside the app's frame.
 */
export const CONTENT_SECURITY_POLICY = "frame-ancestors 'self'; object-src 'none'"

/** Whoever frames this file can run scripts with the rights of its host, so only the app may. */
export const checkoutPolicy = (site: string) => CONTENT_SECURITY_POLICY.replace("'self'", appOf(site))

/** Like the app, these take input that another site must not be able to steer. */
const isProtected = (path: string) => ['/sandbox', '/reset-password', '/confirm-email'].includes(path)

export function sendSecurityHeaders(app: FastifyInstance) {
  app.addHook('onRequest', async (request, reply) => {
    reply.header('X-Content-Type-Options', 'nosniff')
    reply.header('Referrer-Policy', 'strict-origin-when-cross-origin')
    // A password may be part of the URL, which a cache would keep with the reply. Sports data is revalidated instead.
    const { family } = request.routeOptions.config
    if (family && family !== 'core') reply.header('Cache-Control', 'no-store')
    if (isProtected(routedPathOf(request))) reply.header('Content-Security-Policy', CONTENT_SECURITY_POLICY)
  })
}
