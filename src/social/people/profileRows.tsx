import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'
import type { SocialProfile } from '@/core/social/SocialProfile'
import { OnShown } from '@/social/OnShown'
import { socialStyles } from '@/social/socialStyles'
import { recycledRow, row, type ListRow } from '@/sports/lists/ListRow'
import { LoadState } from '@/ui/feedback/LoadState'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { ProfilesWidget } from './ProfilesWidget'
import { LeaderboardRow, RECOMMENDED_COLUMNS, RecommendedUsers } from './ProfileViews'

const leaderboard = new ProfilesWidget('leaderboard')
const recommended = new ProfilesWidget('recommended')

const usersOf = ({ profiles }: ProfilesWidget): readonly SocialProfile[] => profiles.value ?? []

export const leaderboardRows = (key: string): ListRow[] => [
  row(key, Heading, { widget: leaderboard }),
  ...usersOf(leaderboard).map((user) => recycledRow(`${key} ${user.accountId}`, 'leader', LeaderboardRow, { user })),
]

export function recommendedRows(key: string): ListRow[] {
  const all = usersOf(recommended)
  const lines = Array.from({ length: Math.ceil(all.length / RECOMMENDED_COLUMNS) }, (_, line) =>
    all.slice(line * RECOMMENDED_COLUMNS, (line + 1) * RECOMMENDED_COLUMNS),
  )
  return [
    row(key, Heading, { widget: recommended }),
    ...lines.map((users, line) => recycledRow(`${key} ${line}`, 'recommended', RecommendedUsers, { users })),
  ]
}

/** The title, and whatever is shown instead of the list. */
const Heading = observer(function Heading({ widget: { list, profiles, fetch } }: { widget: ProfilesWidget }) {
  const notice = (text: string) => <ThemedText style={socialStyles.notice}>{text}</ThemedText>
  return (
    <>
      <SectionTitle style={styles.title}>{Globals.translate(`social.${list}.title`)}</SectionTitle>
      {sessionState.isLoggedIn ? (
        <>
          <OnShown run={fetch} />
          <LoadState
            of={profiles}
            compact
            loading={notice(Globals.translate('social.loading'))}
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
