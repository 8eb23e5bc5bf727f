/** Sends the browser on to another URL. */
export class Redirect {
  readonly url: string

  constructor(url: string) {
    this.url = url
  }
}
