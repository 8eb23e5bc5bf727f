import { appStore } from '@/base/appStore'
import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import { social, type ProfileList } from '@/core/social/social'

/** The model of a list of people. It outlives its rows, which the page unmounts while scrolling. */
export class ProfilesWidget {
  readonly profiles = new Resource((_opening: number) => social.getProfiles(this.list), { keepPrevious: true })

  constructor(readonly list: ProfileList) {}

  /** Loads once for each opening of the page. Visitors are shown no list. */
  fetch = async (): Promise<void> => {
    if (session.isLoggedIn) await this.profiles.loadOnce(appStore.visit.opening)
  }
}
