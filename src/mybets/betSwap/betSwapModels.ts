import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import { myBetsApi } from '@/net/requests/myBets'

export class BetSwapSellButtonPM {
  private readonly betId: number
  /** A bet that the reply doesn't mention can be offered. */
  private readonly isValid = new Resource(async (id: string) => {
    const reply = await myBetsApi.validateBetswapOpenBets([id])
    return reply[id]?.isValid ?? true
  })

  constructor({ betId }: { betId: number }) {
    this.betId = betId
  }

  /** False after a failure too: the offer then stays hidden. */
  get betValidated(): boolean {
    return this.isValid.value !== undefined
  }

  get config() {
    const { accountId, token: sessionToken } = session
    return { accountId, sessionToken, betId: this.betId, disabled: this.isValid.value === false }
  }

  async fetch(): Promise<void> {
    if (this.betId) await this.isValid.loadOnce(String(this.betId))
  }
}

export class BetSwapScreenPM {
  /** The marketplace has the token only while its page is shown. */
  private sessionToken = session.token

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get config() {
    return { sessionToken: this.sessionToken, accountId: session.accountId }
  }

  mount(): void {
    this.sessionToken = session.token
  }

  dispose(): void {
    this.sessionToken = ''
  }

  handleModal(): void {
    Globals.navigate('Home')
  }
}
