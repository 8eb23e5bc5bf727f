/** A non-JSON reply: a page or an image. */
export class Content {
  readonly type: string
  readonly data: string | Buffer
  readonly status: number
  /** Seconds for which clients may cache it. */
  readonly maxAge: number

  constructor(type: string, data: string | Buffer, status = 200, maxAge = 0) {
    this.type = type
    this.data = data
    this.status = status
    this.maxAge = maxAge
  }
}

export const html = (text: string, status?: number) => new Content('text/html; charset=utf-8', text, status)
