import { onLogout } from '@/base/lifecycle'
import { session } from '@/core/session'
import type { PaymentWatch } from '@/payments/outcome/PaymentWatch'

const none = { accountId: '', amount: '' }

/**
 * The amount in a form under which the session has ended. The next login leads back to the form, where only the same
 * customer finds the amount again. One that may have been paid is not offered twice.
 */
export class AmountAtLogout {
  private left = none

  constructor(private readonly watch: PaymentWatch) {}

  /** Call while the form is on screen. The result ends it. */
  follow(form: { readonly amount: string }): () => void {
    const { accountId } = session
    return onLogout.add(() => {
      this.left = this.watch.isHandling ? none : { accountId, amount: form.amount }
    })
  }

  /** Empty unless it is this customer's. */
  take(): string {
    const { accountId, amount } = this.left
    this.left = none
    return accountId === session.accountId ? amount : ''
  }
}
