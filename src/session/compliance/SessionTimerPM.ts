import { makeAutoObservable } from 'mobx'
import { core } from '@/core'
import { serverNow } from '@/core/serverTime'
import { accountStore } from '@/session/account/accountStore'

const pad = (number: number) => String(number).padStart(2, '0')

/** Session duration: the server's value at the last keep-alive plus the time since, else measured locally. */
export class SessionTimerPM {
  constructor() {
    makeAutoObservable(this)
  }

  get seconds(): number {
    void core.ticker._elapsedTime
    const { account, keepAliveSessionTime, keepAliveRepliedAt } = accountStore
    if (!account) return 0
    if (keepAliveSessionTime) return keepAliveSessionTime + Math.floor((Date.now() - keepAliveRepliedAt) / 1000)
    return account.loginTime ? Math.max(Math.ceil((serverNow() - account.loginTime) / 1000), 0) : 0
  }

  /** "01:02:05"; hours may have more digits. */
  get formatedSeconds(): string {
    const { seconds } = this
    return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(pad).join(':')
  }
}
