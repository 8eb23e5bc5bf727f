/*
 * Shows a team by the first thing available: its image, then a badge with its initials, then
 * nothing.
 */
import { memo } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage } from '@/ui/theme/themed'
import { getClubImagePath } from './getClubImagePath'
import { TeamBadge } from './TeamBadge'

interface ClubImageProps {
  sport: string
  compName: string
  teamName: string
}

/** A team's image, or its badge when it has none. */
export const ClubImage = memo(function ClubImage({ sport, compName, teamName }: ClubImageProps) {
  // Undefined when the feature is off as well as when the table has no such club, so both cases
  // lead to the badge.
  const picture = getClubImagePath(sport, compName, teamName)
  if (picture) return <ThemedImage source={picture} resizeMode="contain" style={styles.picture} />
  return teamName ? <TeamBadge name={teamName} /> : null
})

const styles = createStyle({ picture: { width: 25, height: 20 } })
