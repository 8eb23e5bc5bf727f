import { Resource } from '@/base/Resource'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'

/** Changes take effect at once and are sent when the screen is left. */
export class AccountSettingsPM {
  /** The switches show only once the server's values are known, so that no default is taken for a choice. */
  readonly settings = new Resource(async () => {
    await displayPreferencesStore.fetch()
    return displayPreferencesStore
  })

  async fetch(): Promise<void> {
    await this.settings.load()
  }

  dispose(): void {
    void displayPreferencesStore.updateAccountPreferences()
  }
}
