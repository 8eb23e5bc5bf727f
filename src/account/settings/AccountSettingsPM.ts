import { showError } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'

export class AccountSettingsPM {
  /** The switches show only once the server's values are known, so that no default is taken for a choice. */
  readonly settings = new Resource(async () => {
    await displayPreferencesStore.fetch()
    return displayPreferencesStore
  })

  async fetch(): Promise<void> {
    await this.settings.load()
  }

  setPrivateProfile = async (isPrivate: boolean): Promise<void> => {
    const isCurrent = session.mark()
    const isSaved = await displayPreferencesStore.setPrivateProfile(isPrivate)
    if (!isSaved && isCurrent()) showError(Globals.translate('account.alert.privacy_unconfirmed'))
  }
}
