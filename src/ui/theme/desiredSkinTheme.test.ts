import { colord, extend } from 'colord'
import a11y from 'colord/plugins/a11y'
import { images } from '@/brand/images/images'
import { brandTheme } from '@/brand/theme'
import type { BrandStyles, SkinProps } from '@/config/brandTypes'
import type { skinRegistry } from '@/config/skinRegistry'
import type { Theme } from './desiredSkinTheme'
import type { ImageToken } from './tokenNames'

extend([a11y])

/** The table is built once in a process, so every skin needs modules of its own. */
function themeOf(styles: BrandStyles): Theme {
  let theme: Theme | undefined
  jest.isolateModules(() => {
    const registry = jest.requireActual<{ skinRegistry: typeof skinRegistry }>('@/config/skinRegistry').skinRegistry
    registry.init({ styles, variables: {} } as SkinProps, '')
    theme = jest.requireActual<{ desiredSkinTheme: Theme }>('./desiredSkinTheme').desiredSkinTheme
  })
  return theme!
}

const theme = themeOf(brandTheme)

test('every token has a value, but for those that no skin of ours sets', () => {
  const unset = Object.entries(theme).flatMap(([name, value]) => (value === undefined ? [name] : []))
  expect(unset.sort()).toEqual([
    'drawerMenuItemFont',
    'fontBase',
    'marketViewFlexWrap',
    'marketViewMarginHorizontal',
    'modalBaseCloseContainerLeft',
    // The brand takes away what a base theme may give: logos keep their own colours.
    'paymentGatewayImageTintColor',
    'tAndCAcceptModalBoldFontFamily',
    'tAndCAcceptModalSemiBoldFontFamily',
  ])
  const pictures: Record<ImageToken, object> = images
  expect(theme).toMatchObject(pictures)
  expect(theme.logo_vertical).toEqual(theme.logo)
})

describe('layers', () => {
  const bare: BrandStyles = {
    ...brandTheme,
    color: { bc1: '#123456' },
    componentThemes: { bc2: '#abcdef', modalBaseHeaderText: '@bc1', formButtonBackground: undefined },
  }
  const other = themeOf(bare)

  test('a component token wins over the palette colour of its name', () => expect(other.bc2).toBe('#abcdef'))
  test("the brand's colours reach the base theme's components", () =>
    expect(other.spinnerActivityIndicator).toBe('#123456'))
  test('a token of the brand may name a colour of the palette', () => expect(other.modalBaseHeaderText).toBe('#123456'))
  test('an unset token of the brand takes the base value away', () => {
    expect('formButtonBackground' in other).toBe(true)
    expect(other.formButtonBackground).toBeUndefined()
  })
})

/** Texts that stand on another fill than their name says. */
const standsOn: Record<string, string> = {
  betslipModalTabsActiveCountText: 'betslipModalTabsCountContainer',
  betslipReceiptItemButtonText: 'betslipReceiptItemRebetButtonContainer',
  cashOutButtonRejectionText: 'cashOutStatusBackground',
  cashOutButtonSuccessText: 'cashOutStatusBackground',
  casinoLoadingTextColor: 'gamesModalBackground',
  // On the white calendar.
  dateRangeControlsText: 'searchCasinoBackground',
}

test('every text can be read on the fill that shares its stem', () => {
  const values = theme as unknown as Record<string, string>
  const fills = Object.keys(theme).flatMap((name) => {
    const stem = /^(.+?)(?:Container)?(?:Background|Container|Bg|BG)(?:Color)?$/.exec(name)?.[1]
    return stem ? [{ name, stem }] : []
  })
  const pairs = Object.keys(theme).flatMap((text) => {
    if (!/(Text|Title|Label|Name)(Color)?$/.test(text)) return []
    const [nearest] = fills
      .filter(({ stem }) => text.startsWith(stem))
      .sort((one, two) => two.stem.length - one.stem.length)
    const fill = standsOn[text] ?? nearest?.name
    return fill ? [{ text, fill }] : []
  })
  const weak = pairs.filter(({ text, fill }) => {
    const ground = colord(values[fill]!)
    // What shows through is a card.
    return colord(values[text]!).contrast(ground.alpha() < 1 ? values.dark1! : ground) < 4.5
  })
  expect(pairs.length).toBeGreaterThan(100)
  expect(weak).toEqual([])
})
