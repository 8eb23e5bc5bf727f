import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { isRecord } from '@/config/mergeLayers'
import { readStored } from '@/config/readStored'
import { skinRegistry } from '@/config/skinRegistry'
import { writeStored } from '@/config/writeStored'
import { session } from '@/core/session'
import { parseJson } from '@/core/wire/parseJson'
import { enrolledBiometry, type Biometry } from '@/platform/biometrics/biometrics'
import { keychain } from '@/platform/biometrics/keychain'
import { devWarn } from '@/platform/devWarn'
import { accountStore } from '@/session/account/accountStore'
import { showAlert } from '@/ui/overlays/showAlert'

export interface Credentials {
  username: string
  password: string
}

/** "1" or "0": whether the customer logs in with biometry. */
const preferenceKey = 'UseKeychain'
/** "1": the post-login offer has been settled. */
const settledKey = 'KeychainCheckOneTimeOnly'
/** In place of "0": it is not settled, as the entry doesn't work any more. */
const outdated = 'outdated'
/** Whose credentials the entry holds, which could otherwise be read only with the biometric prompt. */
const ownerKey = 'KeychainOwner'

const service = () => `com.${skinRegistry.skinConfig.name}.sportsbetting`
const prompt = () => Globals.translate('signup.biometric.login')

/** Rejects when the customer cancels the prompt or is not recognised. */
async function readEntry(): Promise<Credentials | undefined> {
  const entry = parseJson((await keychain.read(service(), prompt())) ?? '')
  if (!isRecord(entry) || typeof entry.username !== 'string' || typeof entry.password !== 'string') return undefined
  const { username, password } = entry
  return password.length > 1 ? { username, password } : undefined
}

/** Customers may log in with their email address. */
function isOwnName(name: string): boolean {
  const { account } = accountStore
  return [account?.username, account?.email].some((own) => own?.toLowerCase() === name.trim().toLowerCase())
}

/** Credentials protected by biometry. They survive logouts. */
class BiometricStore {
  biometry: Biometry | undefined = undefined
  enabledKeychain = false
  private offerState = ''
  /** The prompt of a login is open. */
  isPrompting = false
  /** The credentials of this run's last biometric login. */
  private tried: Credentials | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'tried'>(this, { tried: false }, { autoBind: true })
  }

  get hasBiometricCapability(): boolean {
    return this.biometry !== undefined
  }

  /** A login may start with the biometric prompt. */
  get canLogIn(): boolean {
    return (
      Boolean(Globals.Features('biometricLogin')) &&
      this.hasBiometricCapability &&
      this.enabledKeychain &&
      this.offerState !== outdated
    )
  }

  async getBiometrics(): Promise<void> {
    const biometry = await enrolledBiometry().catch(() => undefined)
    const [isEnabled, offerState = ''] = await Promise.all([preferenceKey, settledKey].map(readStored))
    runInAction(() => {
      this.biometry = biometry
      this.enabledKeychain = isEnabled === '1'
      this.offerState = offerState
    })
  }

  /** Shows the biometric prompt. Undefined on cancel, or when nothing usable is stored. */
  async getCredentials(): Promise<Credentials | undefined> {
    this.isPrompting = true
    this.tried = undefined
    try {
      this.tried = await readEntry()
      // The system deletes the entry when another face or finger is enrolled.
      if (!this.tried) await this.markOutdated()
    } catch (error) {
      devWarn('The customer was not recognised', error)
    }
    runInAction(() => (this.isPrompting = false))
    return this.tried
  }

  /** The stored credentials don't work any more. They are not sent again, and the next login's may replace them. */
  async markOutdated(): Promise<void> {
    await this.settle(outdated)
  }

  /** The customer has a new password. One that the device can't keep is asked for at the next login. */
  async replacePassword(password: string): Promise<void> {
    const username = await readStored(ownerKey)
    if (!this.enabledKeychain || (username && !isOwnName(username))) return
    await this.markOutdated()
    if (username) await this.keep({ username, password })
  }

  /** Call after a login. Offers nothing when the keychain already holds these credentials. */
  async offer(credentials: Credentials): Promise<void> {
    const { tried } = this
    this.tried = undefined
    if (!Globals.Features('biometricLogin') || !this.hasBiometricCapability) return
    const isKept = tried?.username === credentials.username && tried.password === credentials.password
    if (this.enabledKeychain && isKept) return this.settle('1')
    if ((await readStored(settledKey)) === '1') return
    const [title, question, answer] = this.enabledKeychain
      ? (['popup.signedIn.updateDetailsHeader', 'popup.signedIn.updateDetailsBody', 'word.update'] as const)
      : (['popup.biometricLogin', 'popup.biometricLogin.wouldLikeQuestion', 'word.enable'] as const)
    showAlert(Globals.translate(title), Globals.translate(question), [
      { text: Globals.translate('word.decline') },
      { text: Globals.translate(answer), onPress: () => void this.keep(credentials) },
    ])
  }

  /** The toggle in the account details. The stored credentials stay. */
  async setOnlyKeychainPreference(enable: boolean): Promise<void> {
    if (enable === this.enabledKeychain || (enable && !(await this.confirmOwner()))) return
    if (await writeStored(preferenceKey, enable ? '1' : '0')) runInAction(() => (this.enabledKeychain = enable))
  }

  /**
   * Shows the biometric prompt. The entry may be missing, or an earlier customer's, whom the next login would then let
   * in. That login offers to store this customer's own credentials instead.
   */
  private async confirmOwner(): Promise<boolean> {
    const isCurrent = session.mark()
    try {
      const entry = await readEntry()
      if (!isCurrent()) return false
      if (entry && isOwnName(entry.username)) return true
    } catch {
      return false
    }
    await this.settle('0')
    showAlert(Globals.translate('popup.biometricLogin'), Globals.translate('popup.biometricLogin.logInAgain'))
    return false
  }

  /** The preferences are written after the entry: without one they would cause an empty prompt. */
  private async keep({ username, password }: Credentials): Promise<void> {
    try {
      await keychain.clear(service())
      await keychain.write(service(), prompt(), JSON.stringify({ username, password }))
    } catch (error) {
      devWarn('The keychain did not take the credentials, so the offer comes again', error)
      return
    }
    runInAction(() => (this.enabledKeychain = true))
    await writeStored(ownerKey, username)
    await writeStored(preferenceKey, '1')
    await this.settle('1')
  }

  private async settle(state: '1' | '0' | typeof outdated): Promise<void> {
    this.offerState = state
    await writeStored(settledKey, state)
  }
}

export const biometricStore = new BiometricStore()
