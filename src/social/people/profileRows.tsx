/*
 * Turns the leaderboard and the recommended people into rows for a page's list. A heading comes
 * first, then a placeholder while the profiles load, then the profiles themselves. The builders
 * only read what the two shared widgets hold; it is the heading that starts the loading once it is
 * shown, and that tells of an empty or failed list or a missing login.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import type { SocialProfile } from '@/core/social/SocialProfile'
import { OnShown } from '@/social/OnShown'
import { socialStyles } from '@/social/socialStyles'
import { recycledRow, row, type ListRow } from '@/sports/lists/ListRow'
import { LoadState } from '@/ui/feedback/LoadState'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { lazyRecord } from '@/ui/lazy/lazyRecord'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { ProfilesWidget } from './ProfilesWidget'
import { LeaderboardRow, RECOMMENDED_COLUMNS, RecommendedUsers } from './ProfileViews'

/** Made when a page first shows one. */
const lists = lazyRecord(() => ({
  leaderboard: new ProfilesWidget('leaderboard'),
  recommended: new ProfilesWidget('recommended'),
}))

/**
 * Empty while nothing has loaded, so the builders give no profile rows then and need no check.
 */
const usersOf = ({ profiles }: ProfilesWidget): readonly SocialProfile[] => profiles.value ?? []

/** Known before they are drawn, or the list would guess, and what is below would move. */
const leader = { height: 58 }
/**
 * Five rows of 58 give the leaderboard a placeholder of 290, and two lines of 179 give the
 * recommended people one of 358.
 */
const leaders = 5
const recommendedLine = 179

/**
 * The account id in each row's key ties the row to the person and not to the place, which may
 * change between loads.
 */
export function leaderboardRows(key: string): ListRow[] {
  const { leaderboard } = lists
  return [
    row(key, Heading, { widget: leaderboard }),
    ...loadingRow(key, leaderboard, leaders * leader.height),
    ...usersOf(leaderboard).map((user) =>
      recycledRow(`${key} ${user.accountId}`, 'leader', LeaderboardRow, { user }, leader),
    ),
  ]
}

export function recommendedRows(key: string): ListRow[] {
  const { recommended } = lists
  const all = usersOf(recommended)
  // Cuts the people into lines, of which the last may be short. With two columns, five people
  // would give ceil(5 / 2) = 3 lines, the last with one person.
  const lines = Array.from({ length: Math.ceil(all.length / RECOMMENDED_COLUMNS) }, (_, line) =>
    all.slice(line * RECOMMENDED_COLUMNS, (line + 1) * RECOMMENDED_COLUMNS),
  )
  return [
    row(key, Heading, { widget: recommended }),
    ...loadingRow(key, recommended, 2 * recommendedLine),
    ...lines.map((users, line) => recycledRow(`${key} ${line}`, 'recommended', RecommendedUsers, { users })),
  ]
}

/** As high as the usual list, whose buttons would otherwise push those below away under the finger. */
function loadingRow(key: string, { profiles }: ProfilesWidget, height: number): ListRow[] {
  // A visitor gets no placeholder, as nothing is loaded without a login, and neither does a failed
  // list, whose error the heading shows. An empty list counts as loaded.
  const isLoading = session.isLoggedIn && !profiles.value && !profiles.hasFailed
  return isLoading ? [row(`${key} loading`, Skeleton, { style: { height, marginHorizontal: 8 } }, { height })] : []
}

/** The title, and whatever is shown instead of the list. */
const Heading = observer(function Heading({ widget: { list, profiles, fetch } }: { widget: ProfilesWidget }) {
  const notice = (text: string) => <ThemedText style={socialStyles.notice}>{text}</ThemedText>
  return (
    <>
      <SectionTitle style={styles.title}>{Globals.translate(`social.${list}.title`)}</SectionTitle>
      {session.isLoggedIn ? (
        <>
          <OnShown run={fetch} />
          <LoadState
            of={profiles}
            compact
            loading={null}
            empty={notice(Globals.translate(`social.${list}.empty`))}
            errorTitle={Globals.translate(`social.${list}.not_loaded`)}
          >
            {() => null}
          </LoadState>
        </>
      ) : (
        notice(Globals.translate(`social.${list}.logged_out`))
      )}
    </>
  )
})

const styles = createStyle({ title: { marginTop: 16 } })
