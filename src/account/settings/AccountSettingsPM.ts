import { showError } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'

export class AccountSettingsPM {
  async fetch(): Promise<void> {
    await displayPreferencesStore.fetch()
  }

  setPrivateProfile = async (isPrivate: boolean): Promise<void> => {
    const isCurrent = session.mark()
    const isSaved = await displayPreferencesStore.setPrivateProfile(isPrivate)
    if (!isSaved && isCurrent()) showError(Globals.translate('account.alert.privacy_unconfirmed'))
  }
}
