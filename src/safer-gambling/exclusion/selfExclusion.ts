import { when } from 'mobx'
import { appStore, type Visit } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { RefusedError } from '@/core/errors'
import { session } from '@/core/session'
import { membersOf } from '@/core/wire/checks'
import { within } from '@/core/within'
import { saferGamblingApi } from '@/net/requests/saferGambling'
import { segmentStore } from '@/net/segmentStore'
import { devWarn } from '@/platform/devWarn'
import { SelfLimitKey } from '@/safer-gambling/limitTable'
import { deactivationDuration, getTimeUntil, type PeriodName } from '@/safer-gambling/periods'
import { confirmationsOf, notify, selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import { loginStore } from '@/session/login/loginStore'
import { showAlert } from '@/ui/overlays/showAlert'

/** Lets the login modal close first. */
const afterLogin = 500
const longestWait = 2000

/** Without the push, the session has ended like any other, with the login modal. The next customer may be using it. */
function tellAfterLogout(text: TranslationKey): void {
  if (!loginStore.isEntering) loginStore.toggleLoginModal(false)
  notify('header.overview.selfExclusion', text)
}

/** Closes the account to its owner. The server ends its sessions at once, possibly before the reply arrives. */
class SelfExclusion {
  /** Sent, and neither confirmed nor refused: whose it is, and the page that it was sent from. */
  private open: { accountId: string; visit: Visit } | undefined = undefined

  /** Whether the account has any. They are in `loginStore.questions`, with the answers. */
  readonly questions = new Resource(() => loginStore.loadSecurityQuestions())

  /** For a page that asks for the answers. After a login, the account's own segment settings may arrive later. */
  fetchQuestions = () =>
    when(
      () => segmentStore.showSecurityQuestions,
      () => void this.questions.load(),
    )

  /** Resolves with whether it is in place. */
  async save(period: PeriodName, isShared: boolean): Promise<boolean> {
    if (selfLimitsStore.saving) return false
    const isCurrent = session.mark()
    if (segmentStore.showSecurityQuestions && this.questions.value === undefined) {
      const hasQuestions = await within(longestWait, this.questions.loadOnce())
      if (selfLimitsStore.saving) return false
      if (!isCurrent()) {
        selfLimitsStore.reportFailure({ kind: 'refused', refusal: new RefusedError({}) }, false)
        return false
      }
      // Without its answers a save counts as a wrong one, and few are allowed. But nobody waits long for a break.
      if (hasQuestions) {
        showAlert(Globals.translate('form.provide_security_answers'), '', [{ text: 'OK' }])
        return false
      }
    }
    const confirmations = confirmationsOf(isShared)
    const duration = Globals.Features('account.accountExclusions.deactivationNewLogic') && deactivationDuration(period)
    const end = { key: SelfLimitKey.exclusion, value: String(getTimeUntil(period)), confirmations }
    selfLimitsStore.clearOutcome()
    const sent = { accountId: session.accountId, visit: appStore.visit }
    this.open = sent
    const outcome = await selfLimitsStore.update.run({
      kind: 'exclusion',
      changes: duration ? [] : [end],
      selfExclusionDuration: duration || '',
      exclusionConfirmations: confirmations.join(),
    })
    if (outcome.kind === 'confirmed' && isCurrent()) this.logOut()
    // The push has confirmed it, or another customer is here by now.
    if (this.open !== sent) return true
    if (outcome.kind === 'confirmed') {
      this.confirm()
      return true
    }
    if (session.isLoggedIn && !isCurrent()) this.onLogin()
    else if (outcome.kind === 'unknown' && !session.isLoggedIn) tellAfterLogout('self_exclusion.exclusion_unconfirmed')
    else selfLimitsStore.reportFailure(outcome, isCurrent())
    if (outcome.kind !== 'unknown') this.open = undefined
    // The questions may have failed to load, and the next try needs them.
    if (segmentStore.showSecurityQuestions && session.isLoggedIn && !loginStore.questions) await this.questions.load()
    return false
  }

  /** The push that ends an excluded account's session confirms the exclusion, even if its reply is lost or late. */
  onLogoff = (event: unknown): void => {
    if (membersOf(event).reason === 'EXCLUDED') this.confirm()
  }

  /** Nobody who is excluded can log in. The next customer at the device must not learn of it. */
  onLogin = (): void => {
    if (!this.open || selfLimitsStore.saving) return
    const { accountId, visit } = this.open
    this.open = undefined
    if (accountId !== session.accountId) return
    session.after(afterLogin, () => {
      appStore.reopen(visit)
      notify('header.overview.selfExclusion', 'self_exclusion.exclusion_failed')
    })
  }

  private confirm(): void {
    if (this.open && !session.isLoggedIn) tellAfterLogout('self_exclusion.exclusion_saved')
    this.open = undefined
  }

  private logOut(): void {
    if (Globals.Features('account.logging.selfExclusionPage'))
      saferGamblingApi.logSelfLimitUpdate().catch((error: unknown) => devWarn('The update was not logged', error))
    loginStore.logout()
  }
}

export const selfExclusion = new SelfExclusion()
