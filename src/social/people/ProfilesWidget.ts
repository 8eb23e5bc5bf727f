import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import { social, type ProfileList } from '@/core/social/social'
import { oncePerVisit } from '@/social/oncePerVisit'

/** The model of a list of people. It outlives its rows, which the page unmounts while scrolling. */
export class ProfilesWidget {
  readonly profiles = new Resource(() => social.getProfiles(this.list))

  constructor(readonly list: ProfileList) {}

  /** Visitors are shown no list. */
  readonly fetch = oncePerVisit(async () => session.isLoggedIn && (await this.profiles.load()))
}
