/** A non-JSON reply: a page or an image. */
export class Content {
  readonly type: string
  readonly data: string | Buffer
  readonly status: number

  constructor(type: string, data: string | Buffer, status = 200) {
    this.type = type
    this.data = data
    this.status = status
  }
}

export const html = (text: string, status?: number) => new Content('text/html; charset=utf-8', text, status)
