/*
 * Builds whole themes from brand styles and checks which tokens stay empty, which layer wins and
 * whether texts can be read. `themeOf` makes each theme in isolated modules: the brand's own
 * serves the first and last tests, a reduced one the layer tests. The contrast test pairs texts
 * with backgrounds by name, so a new token joins it as soon as its name fits the patterns.
 */
import { colord, extend } from 'colord'
import a11y from 'colord/plugins/a11y'
import { images } from '@/brand/images/images'
import { brandTheme } from '@/brand/theme'
import type { BrandStyles, SkinProps } from '@/config/brandTypes'
import type { skinRegistry } from '@/config/skinRegistry'
import type { Theme } from './desiredSkinTheme'
import type { ImageToken } from './tokenNames'

extend([a11y])

/** The table is built once per process, so each skin needs fresh modules. */
function themeOf(styles: BrandStyles): Theme {
  let theme: Theme | undefined
  jest.isolateModules(() => {
    // Both modules load inside one isolated registry, so the theme reads the very `skinRegistry`
    // that `init` fills. A theme required outside would see another instance.
    const registry = jest.requireActual<{ skinRegistry: typeof skinRegistry }>('@/config/skinRegistry').skinRegistry
    registry.init({ styles, variables: {} } as SkinProps, '')
    theme = jest.requireActual<{ desiredSkinTheme: Theme }>('./desiredSkinTheme').desiredSkinTheme
  })
  return theme!
}

const theme = themeOf(brandTheme)

test('every token has a value, except those that none of our skins sets', () => {
  const unset = Object.entries(theme).flatMap(([name, value]) => (value === undefined ? [name] : []))
  expect(unset.sort()).toEqual([
    'drawerMenuItemFont',
    'fontBase',
    'modalBaseCloseContainerLeft',
    'paymentGatewayContainerWidth',
    // The brand clears the base theme's value: logos keep their own colours.
    'paymentGatewayImageTintColor',
    'tAndCAcceptModalBoldFontFamily',
    'tAndCAcceptModalSemiBoldFontFamily',
  ])
  const pictures: Record<ImageToken, object> = images
  expect(theme).toMatchObject(pictures)
  expect(theme.logo_vertical).toEqual(theme.logo)
})

describe('layers', () => {
  // This `color` replaces the brand's whole palette, so the other colours come from the base one,
  // where `altText` is #969696.
  const bare: BrandStyles = {
    ...brandTheme,
    color: { bc1: '#123456' },
    componentThemes: { altText: '#abcdef', modalBaseHeaderText: '@bc1', formButtonBackground: undefined },
  }
  const other = themeOf(bare)

  test('a component token overrides the palette colour of the same name', () => expect(other.altText).toBe('#abcdef'))
  test("the brand's colours reach the base theme's components", () =>
    expect(other.spinnerActivityIndicator).toBe('#123456'))
  test('a brand token may refer to a palette colour', () => expect(other.modalBaseHeaderText).toBe('#123456'))
  test('a brand token set to undefined clears the base value', () => {
    // The key has to stay: `resolveValue` warns about names that the table lacks, not about
    // undefined values.
    expect('formButtonBackground' in other).toBe(true)
    expect(other.formButtonBackground).toBeUndefined()
  })
})

/** Texts on a different background than their name implies. */
const standsOn: Record<string, string> = {
  betslipReceiptItemButtonText: 'betslipReceiptItemRebetButtonContainer',
  cashOutButtonRejectionText: 'cashOutStatusBackground',
  cashOutButtonSuccessText: 'cashOutStatusBackground',
  casinoLoadingTextColor: 'gamesModalBackground',
  // On the white calendar.
  dateRangeControlsText: 'searchCasinoBackground',
}

test('every text is readable on the background that shares its name stem', () => {
  const values = theme as unknown as Record<string, string>
  const fills = Object.keys(theme).flatMap((name) => {
    // The lazy group leaves out a "Container" before "Background"; `bottomMenuBackgroundColor`
    // gives the stem `bottomMenu`.
    const stem = /^(.+?)(?:Container)?(?:Background|Container|Bg|BG)(?:Color)?$/.exec(name)?.[1]
    return stem ? [{ name, stem }] : []
  })
  const pairs = Object.keys(theme).flatMap((text) => {
    if (!/(Text|Title|Label|Name)(Color)?$/.test(text)) return []
    // The longest matching stem is the most specific one. `betslipReceiptItemButtonText` does not
    // start with `betslipReceiptItemRebetButton`, hence its row in `standsOn`.
    const [nearest] = fills
      .filter(({ stem }) => text.startsWith(stem))
      .sort((one, two) => two.stem.length - one.stem.length)
    const fill = standsOn[text] ?? nearest?.name
    return fill ? [{ text, fill }] : []
  })
  // 4.5 is the WCAG AA minimum for text of normal size.
  const weak = pairs.filter(({ text, fill }) => {
    const ground = colord(values[fill]!)
    // Translucent backgrounds are blended over a card.
    return colord(values[text]!).contrast(ground.alpha() < 1 ? values.dark1! : ground) < 4.5
  })
  // Without this, patterns that no longer match would leave no pairs, and the next check would
  // pass on an empty list.
  expect(pairs.length).toBeGreaterThan(90)
  expect(weak).toEqual([])
})
