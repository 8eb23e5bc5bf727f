import type { PaletteColor } from './palette'

/** A colour of the palette ("@bc1") or a literal one. */
export type Color = `@${PaletteColor}` | `#${string}` | `rgba(${string})` | 'transparent'

/** What a token colours, derived from the end of its name. */
type Part = 'fill' | 'text' | 'detail' | 'edge' | 'icon'

interface BaseColors extends Record<Part, Color> {
  when: RegExp
}

const baseColors = (when: RegExp, fill: Color, text: Color, detail: Color, edge: Color, icon: Color): BaseColors => ({
  when,
  fill,
  text,
  detail,
  edge,
  icon,
})

/** A token's background, by the first row that matches its name, so that a text suits the fill behind it. */
const baseColorRules: readonly BaseColors[] = [
  //                                                        fill           text      detail      edge      icon
  baseColors(/Disabled|Inactive/, '@dark4', '#a8a8a8', '#a8a8a8', '@dark4', '#a8a8a8'),
  baseColors(/Error|Lost|PriceDown|TriangleDown|Rejection/, '@lost', '@down', '@down', '@down', '@down'),
  baseColors(/Success|Won|PriceUp|TriangleUp/, '@won', '@up', '@up', '@up', '@up'),
  baseColors(
    /([Tt]ab|[Mm]enu|Header|Slider).*(Selected|Active)|(Selected|Active).*(Tab|Menu|Header)/,
    'transparent',
    '@white',
    '@white',
    '@bc1',
    '@bc1',
  ),
  baseColors(/Selected|Active/, '@bc1', '@black', '@black', '@bc1', '@black'),
  baseColors(/(Register|Cancel|Logout|Clear).*Button/, 'transparent', '@white', '@light2', '@bc1', '@white'),
  baseColors(/Button/, '@bc1', '@black', '@black', '@bc1', '@black'),
  baseColors(/Input|DatePicker|formSelection/, '@dark2', '@white', '@light3', '@dark7', '@light2'),
  baseColors(/modalBaseHeader/, '@bc1', '@black', '@black', '@bc1', '@black'),
  baseColors(/modalRegister|themedNavigation/, '@dark0', '@white', '@light2', '@dark4', '@white'),
  baseColors(/Header|Footer/, '@dark3', '@white', '@light2', '@dark4', '@goldText'),
  baseColors(/betslipM/, '@dark0', '@white', '@light2', '@dark4', '@white'),
  baseColors(/App|Root|Navigator|Modal|View/, '@black', '@white', '@light2', '@dark4', '@white'),
  baseColors(/./, '@dark1', '@white', '@light2', '@dark4', '@goldText'),
]

// The last part word counts; "Text" and "Color" only when no part word directly precedes them.
const partWord =
  /^.*(?:(Background|Backgor?und|Backgro?u?nd|Container|Wrapper|Bc?g|BG)|((?<!Sub)Title|Name|(?<!Sub[Tt]itle|Label|Date|Info|Place[Hh]older|Key)Text|(?<!Backgrou?nd|Bc?g|Border|Divider|Separator|Icon|Chevron|Label|Date|Info|Place[Hh]older|Text)Color)|(Sub[Tt]itle|Label|Date|Info|Place[Hh]older|Key)|(Border|Separator|Divider|Line|Underline)|(Icon|Chevron|Arrow))/

const parts: readonly Part[] = ['fill', 'text', 'detail', 'edge', 'icon']

/** The colour that the naming rules give this token. */
export function ruledColor(token: string): Color {
  const { when: _, ...colors } =
    baseColorRules.find(({ when }) => when.test(token)) ?? baseColorRules[baseColorRules.length - 1]!
  const words = partWord.exec(token)
  return colors[parts[words ? words.findIndex((word, at) => at > 0 && word !== undefined) - 1 : 1] ?? 'text']
}
