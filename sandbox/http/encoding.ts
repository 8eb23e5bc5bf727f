/*
 * Compresses buffers with promisified zlib calls and picks, from a request's Accept-Encoding
 * header, which encoding to use.
 */
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'

export type Encoding = 'br' | 'gzip'

const compressors = {
  br: (data: Buffer, quality: number) =>
    promisify(brotliCompress)(data, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  gzip: (data: Buffer, level: number) => promisify(gzip)(data, { level }),
}

export const compress = (data: Buffer, encoding: Encoding, effort: number) => compressors[encoding](data, effort)

/** The best of these encodings that the client accepts. */
export function acceptedEncoding(header: string | string[] | undefined, offered: readonly Encoding[]) {
  // With `br;q=0, gzip` only gzip is left, as a weight of zero means refused. Other weights are
  // ignored: the order of `offered` decides.
  const names = String(header ?? '')
    .split(',')
    .filter((part) => !/;\s*q=0(\.0*)?\s*$/.test(part))
    .map((part) => part.split(';')[0]?.trim())
  return offered.find((encoding) => names.includes(encoding))
}
