import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { MarketDisplayGroup } from '@/core/wire/marketDisplayGroups'

const groups = MarketDisplayGroup

/** Touchdown scorers have a table with its own heading. */
const keys = new Map<string, TranslationKey>([
  [groups.GoalScorerPlayerProps, 'event.markets.goalscorerplayerprops'],
  [groups.OffensePlayerProps, 'event.markets.offenseplayerprops'],
  [groups.DefensePlayerProps, 'event.markets.defenseplayerprops'],
  [groups.PassingPlayerProps, 'event.markets.passingplayerprops'],
  [groups.ReceivingPlayerProps, 'event.markets.receivingplayerprops'],
  [groups.RushingPlayerProps, 'event.markets.rushingplayerprops'],
  [groups.KickingPlayerProps, 'event.markets.kickingplayerprops'],
  [groups.GeneralPlayerProps, 'event.markets.generalplayerprops'],
  [groups.BattingPlayerProps, 'event.markets.battingplayerprops'],
  [groups.PitchingPlayerProps, 'event.markets.pitchingplayerprops'],
  [groups.SkatingPlayerProps, 'event.markets.skatingplayerprops'],
  [groups.GoaltendingPlayerProps, 'event.markets.goaltendingplayerprops'],
  [groups.FirstQuarterPlayerProps, 'event.markets.firstquarterplayerprops'],
  [groups.GameFirstScorePlayerProps, 'event.markets.gamefirstscoreplayerprops'],
  [groups.GameFirstPitchingPlayerProps, 'event.markets.gamefirstpitchingplayerprops'],
  [groups.GameFirstBattingPlayerProps, 'event.markets.gamefirstbattingplayerprops'],
  [groups.FreeThrows, 'event.markets.freeThrows'],
  [groups.NextBasket, 'event.markets.nextBasket'],
  [groups.PlayerNextShotAttemptBasket, 'event.markets.PlayerNextShotAttemptBasket'],
  [groups.TeamNextShotAttemptBasket, 'event.markets.TeamNextShotAttemptBasket'],
  [groups.TeamNextPossession, 'event.markets.TeamNextPossession'],
  [groups.RaceToPoints, 'event.markets.raceToPoints'],
  [groups.SpecialTeams, 'event.markets.specialTeams'],
  [groups.NextPlay, 'event.markets.nextPlay'],
  [groups.PlayerNextPlay, 'event.markets.playerNextPlay'],
  [groups.TeamNextDrive, 'event.markets.teamNextDrive'],
  [groups.PitchByPitch, 'event.markets.PitchByPitch'],
  [groups.NextPlateAppearance, 'event.markets.NextPlateAppearance'],
  [groups.HalfInning, 'event.markets.HalfInning'],
])

/** A display group's heading; an unknown group shows its key. */
export function marketGroupTitle(groupKey: string): string {
  const key = keys.get(groupKey)
  return key ? Globals.translate(key, groupKey) : groupKey
}
