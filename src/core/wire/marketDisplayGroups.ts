// Player props and play-by-play markets are shown by display group instead of one market at a time. The server uses the
// same table.

const playerProps = {
  TDScorerPlayerProps: 'TDSCPP',
  GoalScorerPlayerProps: 'GOALSCPP',
  OffensePlayerProps: 'OFFENSEPP',
  DefensePlayerProps: 'DEFENSEPP',
  PassingPlayerProps: 'PASSINGPP',
  ReceivingPlayerProps: 'RECEIVINGPP',
  RushingPlayerProps: 'RUSHINGPP',
  KickingPlayerProps: 'KICKINGPP',
  GeneralPlayerProps: 'GENERALPP',
  BattingPlayerProps: 'BATTINGPP',
  PitchingPlayerProps: 'PITSHINGPP',
  SkatingPlayerProps: 'SKATINGPP',
  GoaltendingPlayerProps: 'GOALTENDINGPP',
  FirstQuarterPlayerProps: 'FIRSTQUARTERPP',
  GameFirstScorePlayerProps: 'GAMEFIRSTSCOREPP',
  GameFirstPitchingPlayerProps: 'GAMEFIRSTPITCHINGPP',
  GameFirstBattingPlayerProps: 'GAMEFIRSTBATTINGPP',
} as const

const playByPlay = {
  FreeThrows: 'FREE THROWS',
  NextBasket: 'NEXT BASKET',
  PlayerNextShotAttemptBasket: 'PLAYERNSAB',
  TeamNextShotAttemptBasket: 'TEAMNSAB',
  TeamNextPossession: 'TEAMNP',
  RaceToPoints: 'RACE TO POINTS',
  SpecialTeams: 'SPECIAL TEAMS',
  NextPlay: 'NEXT PLAY',
  PlayerNextPlay: 'PLAYER NEXT PLAY',
  TeamNextDrive: 'TEAM NEXT DRIVE',
  PitchByPitch: 'PITCH BY PITCH',
  NextPlateAppearance: 'NEXT PLATE APPEARANCE',
  HalfInning: 'HALF INNING',
} as const

export const MarketDisplayGroup = { ...playerProps, ...playByPlay }

export type MarketDisplayGroup = (typeof MarketDisplayGroup)[keyof typeof MarketDisplayGroup]

const groups = MarketDisplayGroup

/** Kinds by sport and period. A type is these joined by ":". */
const kinds: [group: MarketDisplayGroup, prefix: string, kinds: string][] = [
  [groups.TDScorerPlayerProps, 'AMERICAN_FOOTBALL:FT', 'PROP1STTD PROPLSTTD PROPATD'],
  [groups.GoalScorerPlayerProps, 'ICE_HOCKEY:FT', 'PROPFG PROPLG PROPG'],
  [groups.OffensePlayerProps, 'AMERICAN_FOOTBALL:FT', 'PROPRSPRCYDS PROPTTD PROPFBL PROPFBLLST'],
  [groups.OffensePlayerProps, 'BASKETBALL:FT', 'PROPPTS PROPAST PROPTOV PROP3PM PROPPPA'],
  [groups.DefensePlayerProps, 'AMERICAN_FOOTBALL:FT', 'PROPTKPAST PROPTK PROPAST PROPDINT PROPSCK'],
  [groups.DefensePlayerProps, 'BASKETBALL:FT', 'PROPSTL PROPBLK PROPSPB'],
  [
    groups.PassingPlayerProps,
    'AMERICAN_FOOTBALL:FT',
    'PROPPSYDS PROPPSTD PROPINT PROPPSATT PROPPSCMP PROPLNGPSCMP PROPPSPRSYDS',
  ],
  [groups.ReceivingPlayerProps, 'AMERICAN_FOOTBALL:FT', 'PROPRCYDS PROPRCTD PROPREC PROPLNGREC'],
  [groups.RushingPlayerProps, 'AMERICAN_FOOTBALL:FT', 'PROPRSYDS PROPRSTD PROPRSATT PROPLNGRS'],
  [groups.KickingPlayerProps, 'AMERICAN_FOOTBALL:FT', 'PROPFGM PROPEXTPTM PROPKPT'],
  [groups.GeneralPlayerProps, 'BASKETBALL:FT', 'PROPREB PROPDD PROPTD PROPPPR PROPAPR PROPPPAPR'],
  [groups.FirstQuarterPlayerProps, 'BASKETBALL:FT', 'PROP1STQPTS PROP1STQAST PROP1STQREB'],
  [groups.GameFirstScorePlayerProps, 'BASKETBALL:FT', 'PROP1STSCO PROP1STSCOFT PROP1STSCOTW PROP1STSCOTH'],
  [
    groups.BattingPlayerProps,
    'BASEBALL:FT',
    'PROP1B PROP2B PROP3B PROPHR PROPTB PROPH PROPR PROPRBI PROPSB PROPHPRPRBI PROPBSO PROPBBB',
  ],
  [groups.GameFirstPitchingPlayerProps, 'BASEBALL:FT', 'PROP1STSO PROP1STER'],
  [groups.GameFirstBattingPlayerProps, 'BASEBALL:FT', 'PROP1STH PROP1STR PROP1STHR PROP1STRBI'],
  [groups.PitchingPlayerProps, 'BASEBALL:FT', 'PROPSO PROPWIN PROPHA PROPER PROPOUT PROPBB'],
  [groups.SkatingPlayerProps, 'ICE_HOCKEY:FT', 'PROPS PROPA PROPBS PROPPPP PROPSHP PROPSOG PROPHT PROPPM PROPPTS'],
  [groups.GoaltendingPlayerProps, 'ICE_HOCKEY:FT', 'PROPWIN PROPGA PROPSV PROPSO'],
  [groups.PitchByPitch, 'BASEBALL:P', 'PROPPITCH PROPPITCHSB PROPPITCHSOU'],
  [groups.NextPlateAppearance, 'BASEBALL:FT', 'PROPPAREX PROPPAR PROPPARB'],
  [groups.NextPlateAppearance, 'BASEBALL:P', 'PROPPAPC PROPPAPCOU PARB3 PROPFPAREX'],
  [groups.HalfInning, 'BASEBALL', 'HALFINNING'],
]
const groupOfType = new Map(
  kinds.flatMap(([group, prefix, names]) =>
    names.split(' ').map((name): [string, MarketDisplayGroup] => [`${prefix}:${name}`, group]),
  ),
)

export const playerPropsGroups = new Set<string>(Object.values(playerProps))
export const playByPlayGroups = new Set<string>(Object.values(playByPlay))

/** A market type's display group; undefined for a type that is shown market by market. */
export const resolveMarketDisplayGroup = (type: string): MarketDisplayGroup | undefined => groupOfType.get(type)
