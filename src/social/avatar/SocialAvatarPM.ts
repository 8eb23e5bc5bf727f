import { makeAutoObservable } from 'mobx'
import { Resource } from '@/base/Resource'
import { social } from '@/core/social/social'
import { socialAvatarStore } from './socialAvatarStore'

interface Props {
  accountId?: string | number | undefined
}

export class SocialAvatarPM {
  readonly account = new Resource(social.getAccountById)
  private accountId: Props['accountId'] = undefined
  /** The picture that failed to load. Another account's picture gets its own try. */
  private failedName: string | undefined = undefined

  constructor(_props: Props) {
    makeAutoObservable(this, { account: false }, { autoBind: true })
  }

  get showFallback(): boolean {
    return this.failedName !== undefined && this.failedName === this.account.value?.profileImageName
  }

  /** Undefined until the account has loaded. */
  get imagePlace(): string | undefined {
    const account = this.account.value
    return account && socialAvatarStore.imagePlace(account.profileImageName, this.showFallback)
  }

  update({ accountId }: Props): void {
    if (accountId === this.accountId && !this.account.isExpired) return
    this.accountId = accountId
    if (accountId) void this.account.load(String(accountId))
    else this.account.clear()
  }

  onImageError(): void {
    this.failedName = this.account.value?.profileImageName
  }
}
