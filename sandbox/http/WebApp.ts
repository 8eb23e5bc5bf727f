import { createHash } from 'node:crypto'
import { readFile, stat } from 'node:fs/promises'
import { extname, join, resolve, sep } from 'node:path'
import type { FastifyReply, FastifyRequest } from 'fastify'
import { acceptedEncoding, compress, type Encoding } from './encoding'
import { appOf } from './origins'
import { checkoutPolicy, CONTENT_SECURITY_POLICY } from './securityHeaders'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.gif': 'image/gif',
  '.ico': 'image/x-icon',
  '.webp': 'image/webp',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.mp4': 'video/mp4',
}
const packed = /\.(png|jpg|gif|webp|woff2|mp4)$/
/** Scripts and assets have a content hash in their name, so they are immutable. */
const hashed = /^\/js\/|[.-][0-9a-f]{20,}\./

interface File {
  changedAt: number
  data: Buffer
  etag: string
  compressed: Map<Encoding, Promise<Buffer>>
}

/** Serves the built app. Files are read and compressed once, and cached until they change on disk. */
export class WebApp {
  readonly #folder: string
  readonly #files = new Map<string, File>()

  constructor(folder: string) {
    this.#folder = resolve(folder)
  }

  /** False when the app has no such file. */
  async serve(path: string, request: FastifyRequest, reply: FastifyReply): Promise<boolean> {
    const place = join(this.#folder, path === '/' ? 'index.html' : path)
    if (!place.startsWith(this.#folder + sep)) return false
    const file = await this.#read(place)
    if (!file) return false

    const isCheckout = path === '/checkout.html'
    // Monitors and other simple clients may name no host.
    const { origin } = new URL(`http://${request.host || 'localhost'}`)
    // The other name is the providers': the app would share its storage with them.
    if (extname(place) === '.html' && !isCheckout && origin !== appOf(origin)) {
      reply.redirect(appOf(origin) + request.url)
      return true
    }
    reply.type(types[extname(place)] ?? 'application/octet-stream')
    reply.header('Content-Security-Policy', isCheckout ? checkoutPolicy(origin) : CONTENT_SECURITY_POLICY)
    reply.header('ETag', file.etag)
    reply.header('Cache-Control', hashed.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache')
    reply.header('Vary', 'Accept-Encoding')
    if (request.headers['if-none-match'] === file.etag) {
      reply.status(304).send()
      return true
    }
    const encoding = packed.test(place)
      ? undefined
      : acceptedEncoding(request.headers['accept-encoding'], ['br', 'gzip'])
    if (encoding) reply.header('Content-Encoding', encoding)
    reply.send(encoding ? await this.#compressed(place, file, encoding) : file.data)
    return true
  }

  async #read(place: string): Promise<File | undefined> {
    const found = await stat(place).catch(() => undefined)
    if (!found?.isFile()) return undefined
    const known = this.#files.get(place)
    if (known?.changedAt === found.mtimeMs) return known
    const data = await readFile(place)
    const etag = `"${createHash('sha1').update(data).digest('base64url')}"`
    const file = { changedAt: found.mtimeMs, data, etag, compressed: new Map() }
    this.#files.set(place, file)
    return file
  }

  #compressed(place: string, file: File, encoding: Encoding) {
    let data = file.compressed.get(encoding)
    if (!data) {
      // The build may have left a better-compressed copy next to the file.
      const ready = readFile(`${place}.${encoding === 'br' ? 'br' : 'gz'}`)
      data = ready.catch(() => compress(file.data, encoding, 5))
      file.compressed.set(encoding, data)
    }
    return data
  }
}
