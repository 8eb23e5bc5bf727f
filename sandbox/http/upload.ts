import multipart from '@fastify/multipart'
import type { FastifyInstance } from 'fastify'
import type { Reader } from './parameters'

/** A larger file is answered with 413. */
const UPLOAD_LIMIT = 5_242_880

/** Held in memory for the length of its request, never written to disk. */
class UploadedFile {
  readonly name: string
  readonly type: string
  readonly data: Buffer

  constructor(name: string, type: string, data: Buffer) {
    this.name = name
    this.type = type
    this.data = data
  }
}

/** The reader for a file part: `reads: { file }`. Undefined when the parameter is absent or not a file. */
export const file: Reader<UploadedFile | undefined> = (value) => (value instanceof UploadedFile ? value : undefined)

/** Makes the parts of a multipart body parameters like any other. */
export function readUploads(app: FastifyInstance) {
  app.register(multipart, {
    attachFieldsToBody: 'keyValues',
    limits: { fileSize: UPLOAD_LIMIT, files: 1, fields: 20 },
    async onFile(part) {
      Object.assign(part, { value: new UploadedFile(part.filename, part.mimetype, await part.toBuffer()) })
    },
  })
}
