import { images } from './images/images'
import { depositLogos, withdrawalLogos } from './images/paymentLogos'

/** The brand's own component tokens; all others come from the base theme. "@" refers to a palette colour. */
const componentThemes = {
  // events, markets and prices
  selectionButtonThemedBackgroundV2: '#ac8c4744',
  selectionButtonSuspendedBackgroundV2: '#ac8c4744',

  // tabs, sliders and menus
  sportSliderBackground: '#212121',

  // casino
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
  verifyNowButtonBorder: '#fff',
  dateRangeControlsText: '@secondaryText',
}

export const brandTheme = {
  /** Overrides the base palette. */
  color: { secondaryText: 'rgb(43, 46, 49)' },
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
