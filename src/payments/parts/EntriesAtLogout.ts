import { onLogout } from '@/base/lifecycle'
import { session } from '@/core/session'
import type { PaymentWatch } from '@/payments/outcome/PaymentWatch'

/**
 * What was entered in a form under which the session has ended. The next login leads back to the form, where only the
 * same customer finds it again. What may have been paid is not offered twice.
 */
export class EntriesAtLogout<Entries> {
  private left: { accountId: string; entries: Entries } | undefined

  constructor(private readonly watch: PaymentWatch) {}

  /** Call while the form is on screen. The result ends it. */
  follow(entries: () => Entries): () => void {
    const { accountId } = session
    return onLogout.add(() => {
      this.left = this.watch.isHandling ? undefined : { accountId, entries: entries() }
    })
  }

  /** Undefined unless they are this customer's. */
  take(): Entries | undefined {
    const { left } = this
    this.left = undefined
    return left?.accountId === session.accountId ? left.entries : undefined
  }
}
