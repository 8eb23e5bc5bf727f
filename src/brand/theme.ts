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
  selectionButtonLabel: '#fff',
  selectionButtonEventText: '#000',
  selectionHighlightedButtonBorderV2: '#fff',
  selectionHighlightedButtonBackgroundV2: 'rgba(255, 255, 255, 0.2)',
  selectionBorderBottomWidth: 0,
  selectionHeight: 35,
  priceBlockLabel: '#000',
  priceBlockSmallerFontSize: 9,
  middlePriceBlockFontSizeV2: 12,
  compName: gold,
  lineLabel: '#fff',

  // tabs, sliders and menus
  tabsFont: 13,
  tabsWidgetMarginTop: 0,
  TabsWidgetSelectedCasinoTabBackgroundColor: '#133A5F',
  tabBorderRadius: 0,
  sportsTabsColor: '#fff',
  sportSliderScrollBackground: '#111',
  sportSliderActiveBackgroundV2: 'transparent',
  sportSliderBackground: '#212121',
  sportSliderSportPadding: 2,
  sportSliderSportWidth: 65,
  sportsMenuHeight: 60,
  leagueTabsBackgroundColor: '#111',
  leagueTabsColor: '#fff',
  leagueTabsSelectedColor: '#fff',
  leagueTabsSelectedBackgroundColor: gold,
  sportWidgetLinksSeparator: '#333333',

  // casino
  casinoIconTabs: '#fff',
  casinoTabsIconColor: '#1A1A1A',
  casinoHeaderBackground: 'transparent',
  casinoWidgetTextInputText: '#fff',
  casinoWidgetTitleColor: '#1A1A1A',
  casinoWidgetTextInputBackground: '#333',
  casinoTabItemPaddingRight: 5,
  casinoWidgetTitleLinkColor: '#1A1A1A',
  casinoListWidgetButtonBackgroundColor: '#133A5F',
  casinoBackground: '#F5F5F5',
  CasinoInputPlaceholderTextInput: '#aaaaaa',
  searchCasinoBackground: '#FFF',
  searchCasinoInputBackground: '#F5F5F5',
  searchCasinoText: '#1A1A1A',
  searchCasinoTextInput: '#727272',
  favouriteButtonStarStrokeColor: '#FFFCFC',
  favouriteButtonActiveStarIconColor: '#E51837',

  // payments
  depositGatewayBgColor: '#ffffff',
  /** Logos keep their own colours. */
  paymentGatewayImageTintColor: undefined,
  gatewaysContainerDisplay: 'flex',
  gatewaysContainerFlexWrap: 'wrap',
  gatewaysContainerJustifyContent: 'center',
  gatewaysContainerWidth: '100%',
  withdrawalContainerFlexDirection: 'row',
  withdrawalContainerPadding: 0,
  withdrawalContainerDisplay: 'flex',
  withdrawalContainerFlexWrap: 'wrap',
  withdrawalContainerJustifyContent: 'center',
  withdrawalContainerWidth: '100%',
  withdrawalMethodBackgroundColor: '#ffffff',
  withdrawalMethodsImageDisabledBackgroundColor: 'transparent',

  // header, shell and loading
  headerViewDepositIcon: '#fff',
  headerSecondaryBackground: '#000',
  themedStylesHeaderBackground: '#000',
  sportsAppRootBackground: '#000',
  loadingScreenContainerBackground: '#000',
  loadingLogoHeight: 150,
  loginModalInnerBackground: 'transparent',

  // CMS content and the rest
  promotionItemWidthMargin: 0,
  promotionViewPaddingTop: 0,
  promotionViewPaddingBottom: 0,
  cmsWidgetMarginTop: 0,
  cmsWidgetMarginBottom: 0,
  treeWidgetCardMargin: 0,
  markdownWidgetLinkTextDecorationLine: 'underline',
  footerFlexDirection: 'column',
  footerLinkTextFontSize: 13,
  footerImagesBackgeound: '@bc1',
  allSportsImageWidth: 60,
  allSportsImageHeight: 60,
  responsibleGamingTextAlign: 'center',
  verifyNowButtonBorder: '#fff',
  dateRangeControlsText: '@secondaryText',
  modalBaseHeaderText: '@bc4',
  notSetSettledBetStatus: '#fff',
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
