import { memo } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage } from '@/ui/theme/themed'
import { getClubImagePath } from './getClubImagePath'
import { TeamBadge } from './TeamBadge'

export interface ClubImageProps {
  sport: string
  compName: string
  teamName: string
}

/** The picture of a team beside its name, or its badge. */
export const ClubImage = memo(function ClubImage({ sport, compName, teamName }: ClubImageProps) {
  const picture = getClubImagePath(sport, compName, teamName)
  if (picture) return <ThemedImage source={picture} resizeMode="contain" style={styles.picture} />
  return teamName ? <TeamBadge name={teamName} /> : null
})

const styles = createStyle({ picture: { width: 25, height: 20 } })
