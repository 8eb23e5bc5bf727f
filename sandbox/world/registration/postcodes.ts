/** The first three ZIP digits at which each state's range begins. A range lasts until the next one. */
const ranges =
  '000 -,005 NY,006 PR,008 VI,009 PR,010 MA,028 RI,030 NH,039 ME,050 VT,060 CT,070 NJ,090 -,100 NY,150 PA,197 DE,200 DC,201 VA,202 DC,206 MD,220 VA,247 WV,270 NC,290 SC,300 GA,320 FL,350 AL,370 TN,386 MS,398 GA,400 KY,430 OH,460 IN,480 MI,500 IA,530 WI,550 MN,570 SD,580 ND,590 MT,600 IL,630 MO,660 KS,680 NE,700 LA,716 AR,730 OK,750 TX,800 CO,820 WY,832 ID,840 UT,850 AZ,870 NM,885 TX,889 NV,900 CA,967 HI,969 GU,970 OR,980 WA,995 AK'
    .split(',')
    .map((range) => range.split(' '))

/** Undefined for anything that is no ZIP code of a state. */
export function stateOfPostcode(postcode: string): string | undefined {
  if (!/^\d{5}$/.test(postcode)) return undefined
  const state = ranges.findLast(([from = '']) => from <= postcode)?.[1]
  return state === '-' ? undefined : state
}
