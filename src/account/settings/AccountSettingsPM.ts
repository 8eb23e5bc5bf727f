import { showError } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'

/** Changes take effect at once and are sent when the screen is left. */
export class AccountSettingsPM {
  /** The switches show only once the server's values are known, so that no default is taken for a choice. */
  readonly settings = new Resource(async () => {
    await displayPreferencesStore.fetch()
    return displayPreferencesStore
  })

  private isSaving = false

  async fetch(): Promise<void> {
    await this.settings.load()
  }

  async dispose(): Promise<void> {
    if (this.isSaving) return
    this.isSaving = true
    await displayPreferencesStore.updateAccountPreferences()
    this.isSaving = false
    // The other choices take effect on this device anyway, but a profile is hidden only by the server.
    if (!displayPreferencesStore.isPrivacySaved) showError(Globals.translate('account.alert.privacy_unconfirmed'))
  }
}
