interface Letter {
  at: number
  to: string
  username: string
  kind: 'MAIL' | 'TEXT'
  subject: string
  text: string
  /** A one-time code or a link for the recipient. */
  code?: string
  link?: string
}

/** Emails and text messages that a real server would have sent. */
export class Outbox {
  #letters: Letter[] = []

  send(letter: Letter) {
    this.#letters.push(letter)
    if (this.#letters.length > 500) this.#letters.shift()
  }

  /** Newest first. */
  letters(username?: string) {
    return this.#letters.filter((letter) => !username || letter.username === username).reverse()
  }
}
