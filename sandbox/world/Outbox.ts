export interface Letter {
  at: number
  to: string
  username: string
  kind: 'MAIL' | 'TEXT'
  subject: string
  text: string
  /** What the reader is to use: a one-time code or a link. */
  code?: string
  link?: string
}

/** Mails and text messages that this operator would have sent. */
export class Outbox {
  #letters: Letter[] = []

  send(letter: Letter) {
    this.#letters.push(letter)
    if (this.#letters.length > 500) this.#letters.shift()
  }

  /** The newest first. */
  letters(username?: string) {
    return this.#letters.filter((letter) => !username || letter.username === username).reverse()
  }
}
