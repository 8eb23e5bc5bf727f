import { images } from './images/images'
import { depositLogos, withdrawalLogos } from './images/paymentLogos'

const gold = '#ac8c47'

/** The brand's colours, overriding the base palette. */
const color = {
  mainText: '#fff',
  secondaryText: 'rgb(43, 46, 49)',
  altText: '#969696',
  extraText: '#fff',
  bc1: gold,
  bc1Bright: gold,
  bc2: '#191919',
  bc3: gold,
  bc4: '#000',
  bc5: '#000',
  bc7: '#000',
  bc8: '#b0b0b0',
  bo1: gold,
  bo2: gold,
  bo3: gold,
  bo4: gold,
  bo5: gold,
  bo6: gold,
  bo7: gold,
  bo8: gold,
  bo9: gold,
}

/**
 * The brand's own component tokens; all others come from the base theme in the colours above. "@" refers to a palette
 * colour.
 */
const componentThemes = {
  // forms
  formSwitchMarginTop: 10,
  formSelectionIOSPicker: '#fff',

  // events, markets and prices
  eventsViewPaddingBottom: 0,
  eventScoreContainerJustifyContent: 'space-evenly',
  eventRowMoveUpMarginTop: -10,
  selectionButtonThemedBackgroundV2: '#ac8c4744',
  selectionButtonSuspendedBackgroundV2: '#ac8c4744',

  // tabs, sliders and menus
  tabsFont: 13,
  tabsWidgetMarginTop: 0,
  sportSliderBackground: '#212121',
  leagueTabsBackgroundColor: '#111',
  leagueTabsColor: '#fff',
  leagueTabsSelectedColor: '#fff',
  leagueTabsSelectedBackgroundColor: gold,
  sportWidgetLinksSeparator: '#333333',

  // casino
  casinoTabItemPaddingRight: 5,
  casinoWidgetTitleLinkColor: '#1A1A1A',
  CasinoInputPlaceholderTextInput: '#aaaaaa',
  searchCasinoTextInput: '#727272',
  favouriteButtonStarStrokeColor: '#FFFCFC',

  // payments
  /** Logos keep their own colours. */
  paymentGatewayImageTintColor: undefined,

  // header, shell and loading
  themedStylesHeaderBackground: '#000',
  loginModalInnerBackground: 'transparent',

  // CMS content and the rest
  promotionItemWidthMargin: 0,
  footerFlexDirection: 'column',
  footerImagesBackgeound: '@bc1',
  verifyNowButtonBorder: '#fff',
  dateRangeControlsText: '@secondaryText',
}

export const brandTheme = {
  color,
  componentThemes,
  controlColors: { defaultActionButtonColor: '@black' },
  buttonBorders: { radius: 6, margins: 16, margin: 8 },
  fontSizes: { size14: 14, size20: 20, size36: 36 },
  logoSize: { logoWidth: 45, logoHeight: 45, loginLogoWidth: 200, loginLogoHeight: 100 },
  images,
  withdrawalLogos,
  depositLogos,
  skinTitle: 'velmora',
}
