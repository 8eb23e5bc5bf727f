import type { ownTokens } from './ownTokens'
import type { palette } from './palette'

/** Tokens whose colour is derived from their name. A new one only needs to be listed here. */
export const ruledTokens = [
  'accountDetailsFormBackground',
  'accountExclusionsAccordionHeaderActiveChevron',
  'accountExclusionsAccordionHeaderBackground',
  'accountExclusionsAccordionHeaderChevron',
  'accountPromotionsBodyBackground',
  'accountPromotionsCancelButtonBackground',
  'accountPromotionsFreebetClaimErrorText',
  'accountPromotionsFreebetClaimInputBorder',
  'accountPromotionsFreebetClaimInputText',
  'accountPromotionsFreebetClaimSuccessText',
  'accountPromotionsHeaderChevron',
  'accountPromotionsHeaderChevronActive',
  'accountPromotionsHeaderContainerBackground',
  'accountPromotionsHeaderDetailsKeyText',
  'accountPromotionsProgressBarText',
  'actionButtonsBorder',
  'alertAnimatedModalErrorText',
  'alertAnimatedModalIconErrorBorder',
  'alertAnimatedModalText',
  'allSportsBackground',
  'betHistoryFilterContainerBackground',
  'betHistoryFilterFiltersBackgroundColorSelected',
  'betHistoryFilterFiltersBorderColor',
  'betHistoryFilterFiltersTextColor',
  'betHistoryFilterFiltersTextColorSelected',
  'betslipHistoryMultipleBetBetInfoText',
  'betslipHistoryMultipleBetHeadersText',
  'betslipHistoryMultipleBetPartContainerBorder',
  'betslipHistoryMultipleBetPartEventDateText',
  'betslipHistoryMultipleBetPartEventInfoText',
  'betslipHistoryMultipleBetPartMarketText',
  'betslipHistoryMultipleBetPartResultStatusText',
  'betslipHistoryMultipleBetTypeText',
  'betslipHistorySingleBetEventDateText',
  'betslipHistorySingleBetEventInfoText',
  'betslipHistorySingleBetMarketText',
  'betslipHistorySingleBetSelectionText',
  'betslipMenuAngleColor',
  'betslipModalBackground',
  'betslipModalBetBuilderEventBackgroundColor',
  'betslipModalBetGroupHeaderRemoveText',
  'betslipModalBetGroupHeaderTitleText',
  'betslipModalBetItemHeaderBackground',
  'betslipModalBetItemHeaderChevron',
  'betslipModalBetItemHeaderChevronActive',
  'betslipModalBetItemHeaderText',
  'betslipModalFooterBetButtonContainer',
  'betslipModalFooterBetButtonText',
  'betslipModalFooterBookingCodeContainer',
  'betslipModalFooterBookingCodeText',
  'betslipModalFooterClearButtonContainer',
  'betslipModalFooterClearButtonText',
  'betslipModalFooterContainer',
  'betslipModalFooterStakeAmountText',
  'betslipModalFooterStakeLabelText',
  'betslipModalFooterWinningsAmountText',
  'betslipModalFooterWinningsLabelText',
  'betslipModalHeaderBackground',
  'betslipModalHeaderBetNoContainer',
  'betslipModalHeaderBetslipText',
  'betslipModalHeaderWalletDisplayAmountText',
  'betslipModalOpenSettledLottoMainAreaLoginButtonContainer',
  'betslipModalOpenSettledLottoMainAreaLoginButtonText',
  'betslipModalOpenSettledLottoMainAreaNoBetsText',
  'betslipModalScrollViewBackground',
  'betslipModalSettledBetsViewNoBetsText',
  'betslipModalSinglesViewNoBetsText',
  'betslipModalSportsBetItemEventInfoBackground',
  'betslipModalSportsBetItemEventInfoText',
  'betslipModalSportsBetItemRemoveBackground',
  'betslipModalSportsBetItemStakeText',
  'betslipModalSportsItemBackground',
  'betslipModalSportsNoStakeItemBackground',
  'betslipModalSportsSystemBetHeaderContainerBackground',
  'betslipModalSportsSystemBetItemEventInfoBackground',
  'betslipModalSportsSystemBetItemMarketText',
  'betslipModalSportsSystemItemBackground',
  'betslipModalSubTabsBackground',
  'betslipModalSubTabsText',
  'betslipModalTabsActiveBackground',
  'betslipModalTabsBackground',
  'betslipModalTabsLabelText',
  'betslipModalTeaserBetContainerBackground',
  'betslipModalTeaserBetEventInfoBackground',
  'betslipModalTeaserBetHeaderContainerBackground',
  'betslipModalTeaserBetHeaderRemoveText',
  'betslipModalViewPickerBackground',
  'betslipReceiptItemButtonText',
  'betslipReceiptItemContainer',
  'betslipReceiptItemDropDownIcon',
  'betslipReceiptItemEventInfoBackground',
  'betslipReceiptItemHeaderBorder',
  'betslipReceiptItemLabelText',
  'betslipReceiptItemRebetButtonContainer',
  'betslipReceiptItemReturnsAmountText',
  'betslipReceiptItemReturnsBackground',
  'betslipReceiptItemStakeAmountText',
  'betslipReceiptItemStakeLabelText',
  'bonusCardBottomLabelColor',
  'bonusCardTextColor',
  'boostsSpecialsBetsSelectedTabBackgroundColor',
  'boostsSpecialsBetsSelectedTabBorderColor',
  'boostsSpecialsBetsSelectedTabTextColor',
  'cashOutButtonRejectionText',
  'cashOutButtonSuccessText',
  'cashOutSliderLabelText',
  'cashOutStatusBackground',
  'cashOutStatusPriceDownText',
  'cashOutStatusPriceUpText',
  'cashOutStatusProcessingText',
  'cashOutStatusRejectionText',
  'cashOutStatusSuccessText',
  'casinoGameBalanceColor',
  'CasinoInputPlaceholderTextInput',
  'casinoLoadingTextColor',
  'casinoTabsTextSelected',
  'casinoWidgetTextInputText',
  'changePasswordFormBackground',
  'cmsModalBackground',
  'cmsModalCloseIcon',
  'competitionLinksGridBackground',
  'competitionLinksGridBorderColor',
  'couponsViewBackground',
  'dateRangeControlsText',
  'dateRangeIconColor',
  'depositBonusAmountMessageText',
  'depositBonusCodeButtonBackground',
  'depositBonusCodeButtonColor',
  'depositBonusCodeInputBorder',
  'depositButtonBgDisabled',
  'detailedEventViewHeaderBorderColor',
  'detailedEventViewMarketContainerText',
  'drawerMenuBackground',
  'drawerMenuItemBackground',
  'drawerMenuItemText',
  'drawerMenuSectionHeaderText',
  'eventDetailTeamName',
  'eventHeaderEventNameText',
  'eventRowEventWrapperBorder',
  'eventRowExtraHeaderBorder',
  'eventRowFooterPrimaryText',
  'eventSuspendedLabelBorder',
  'fieldDisclaimerIconColor',
  'fieldDisclaimerTextColor',
  'footerLinkText',
  'footerTopBorder',
  'formButtonBackground',
  'formButtonText',
  'formDatePickerBackground',
  'formDatePickerCancelText',
  'formDatePickerDisabledBackground',
  'formDatePickerPlaceHolderColor',
  'formDatePickerPlaceHolderColorDetailsView',
  'formDisabledButtonBackground',
  'formErrorColor',
  'formInputBackground',
  'formInputBorderColor',
  'formInputText',
  'formInputTextDetailsView',
  'formSelectionArrow',
  'formSelectionItemText',
  'formSelectionText',
  'formSelectionTextContainer',
  'formSelectionTextContainerBackground',
  'formSelectionTextContainerBorder',
  'gamesModalBackground',
  'gamesModalHeaderText',
  'gamesModalIcon',
  'genericScoreboardBorder',
  'genericScoreboardTeamText',
  'genericScoreboardText',
  'headerActionButtonText',
  'headerActionRegisterButtonBorderColor',
  'headerViewBalanceText',
  'headerViewDepositIcon',
  'headerViewMenuIcon',
  'headerViewSafeAreaViewBackground',
  'helperHeaderSubTitle',
  'helperHeaderTitle',
  'homeLiveAccordionHeaderContainerBackground',
  'homeLiveAccordionHeaderContainerBorder',
  'homeLiveAccordionHeaderSportsText',
  'iconTabsSeparatorColor',
  'inboxMessageContainerBg',
  'inboxMessageContainerBorderColor',
  'inboxMessageDateColor',
  'inboxMessageTextColor',
  'langSelectorDividerColor',
  'limitHistoryContainerBackground',
  'limitHistoryKeyText',
  'limitHistoryTextContainerBorder',
  'loadingScreenOfflineText',
  'loadingScreenSloganText',
  'locationPickerModalContainerBackground',
  'locationPickerModalSelectedButtonBackground',
  'locationPickerModalSelectedButtonText',
  'locationPickerModalTitleText',
  'loginModalContainerBackground',
  'loginModalHeaderText',
  'loginModalInnerBackground',
  'loginModalLoginButtonBackground',
  'loginModalLoginButtonText',
  'loginModalRegisterButtonBackground',
  'loginModalRegisterButtonBorder',
  'loginModalRegisterButtonText',
  'loginModalTextInputBackground',
  'loginModalTextInputBorder',
  'loginModalTextInputText',
  'markdownWidgetFontColor',
  'modalBaseHeaderBackground',
  'modalBaseHeaderCloseIcon',
  'modalBaseHeaderText',
  'modalRegisterBaseHeaderBackground',
  'modalRegisterHeadingColor',
  'noBetsTextColor',
  'noEventsFoundText',
  'noSavedCardsErrorColor',
  'notificationViewBackground',
  'noTransactionText',
  'noViewText',
  'outrightItemBackgroundColor',
  'outrightItemBorderTop',
  'outrightItemDate',
  'overviewBalancesBackground',
  'overviewMenuBackgorund',
  'passwordStrengthMeterText',
  'paymentsAmountInputBorder',
  'paymentsAmountInputPlaceholderText',
  'paymentsAmountInputText',
  'paymentsButtonBg',
  'paymentsButtonBgDisabled',
  'paymentsButtonText',
  'paymentsErrorText',
  'paymentsSubtitleBackground',
  'paymentsSubtitleText',
  'paymentsWithdrawButtonBorderColor',
  'popularHomeAccordionHeaderContainerBackground',
  'popularHomeAccordionHeaderContainerBorder',
  'popularHomeAccordionHeaderSportsText',
  'priceBlockV2MainTextColor',
  'quickRegisterStepperViewRegWrapperBg',
  'resetPasswordPlaceHolderText',
  'resetPasswordTextInputBackground',
  'resetPasswordTextInputText',
  'resetPasswordUsernameText',
  'resetPasswordViewContainerBackground',
  'restrictedLocationModalBackground',
  'saveChangesButtonBackground',
  'searchViewTextInput',
  'searchViewTextInputPlaceholder',
  'selectionButtonActiveLabel',
  'selectionButtonEventSelectedText',
  'selectionButtonEventText',
  'selectionButtonSelectedBackground',
  'selectionButtonSelectedBackgroundV2',
  'selectionButtonSelectedBorder',
  'selectionButtonSelectedBorderColor',
  'selectionButtonSelectedLabel',
  'selectionButtonSuspendedEventText',
  'sessionLimitTextInputPlaceHolder',
  'sportLinkActiveBorder',
  'sportsAppRootBackground',
  'sportsAppRootNavigatorBackground',
  'sportsTabsColor',
  'sportsTabsTextSelected',
  'sportsWidgetBorder',
  'sportWidgetText',
  'stackNavigatorBackground',
  'stackNavigatorBackgroundRegistration',
  'stakeTextInputCurrencySymbolText',
  'stakeTextInputPlaceHolder',
  'subTitleGestureWrapperBackgroundDark',
  'subTitleGestureWrapperBackgroundLight',
  'subTitleHeaderPriceText',
  'subTitleHeaderSelectionWrapperBackground',
  'subTitleHeaderSelectionWrapperBorder',
  'tabBarActiveText',
  'tabBarActiveTextBorderBottom',
  'tabBarBackgroundActive',
  'tabBarInactiveText',
  'tabsActiveText',
  'tabsHeaderButtonActiveBg',
  'tabsLineBreak',
  'tabsUnderline',
  'tabsWidgetLabelStylesColor',
  'tabsWidgetSelectedBackground',
  'tAndCAcceptModalAcceptButtonBackground',
  'tAndCAcceptModalAcceptButtonText',
  'tAndCAcceptModalContentText',
  'tAndCAcceptModalTitleText',
  'textInputWithLabelAndEndPlaceholderInputBackground',
  'textInputWithLabelAndEndPlaceholderInputText',
  'textInputWithLabelAndEndPlaceholderPlaceholderText',
  'themedNavigationHeaderBackground',
  'themedNavigationHeaderTitle',
  'themedStylesHeaderBackground',
  'transactionCancelButtonBackground',
  'transactionCancelButtonText',
  'transactionFieldLabelText',
  'transactionFieldValueText',
  'transactionListSeparatorLine',
  'twoFaEnableText',
  'verifyNowButtonBorder',
  'versionViewBackground',
  'versionViewText',
  'walletMenuBalanceIcon',
  'walletMenuSeparatorColor',
  'walletMenuUsernameText',
  'walletMenuViewRadioBonusLabelColor',
  'withdrawalMethodBorderColorActive',
] as const

/** Images that the brand supplies. */
export type ImageToken =
  | 'logo'
  | 'logo_vertical'
  | 'logoHeader'
  | 'headerLogo'
  | 'logoSecondary'
  | 'logoSecondaryFr'
  | 'wordmark'
  | 'home'
  | 'homeBottom'
  | 'account'
  | 'inplay'
  | 'live'
  | 'mybets'
  | 'myBets2'
  | 'checkout'
  | 'betslip'
  | 'az_sports'
  | 'casino'
  | 'lobby'
  | 'for_you'
  | 'blackjack'
  | 'favourites'
  | 'jackpots'
  | 'new'
  | 'promotions'
  | 'roulette'
  | 'slots'
  | 'table'
  | 'adult'
  | 'gamecare'
  | 'ageplus'
  | 'agenineteen'
  | 'rg'
  | 'gamstop_horizontal'
  | 'gamstop_vertical'
  | 'facebook'
  | 'insta'
  | 'twitter'
  | 'default_event'
  | 'user_picture'
  | 'default_social_chat_profile_icon'
  | 'empty_bets_page_image'
  | 'usericon'
  | 'lock'
  | 'followIcon'
  | 'message'
  | 'send_icon'
  | 'live_chat'
  | 'livechat_title_icon'
  | 'odds_change'
  | 'pending'
  | 'success_reg'
  | 'deposit_fail'
  | 'spinwheel_center_button'
  | 'spinwheel_selector'
  | 'spinwheel_oval'
  | 'spinwheel_oval_blur'
  | 'spinwheel_freebet'
  | 'spinwheel_odds_boost'
  | 'spinwheel_full_insurance'
  | 'spinwheel_partinsurance'
  | 'spinwheel_freespins'
  | 'spinwheel_rescue_insurance'
  | 'diamond'
  | 'bonus_freebet'
  | 'bonus_boost'
  | 'bonus_insurance'
  | 'bonus_acca_rescue'
  | 'bonus_full_insurance'

export type RuledToken = (typeof ruledTokens)[number]
export type OwnToken = keyof typeof ownTokens
export type ColorToken = keyof typeof palette | `bo${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9}` | 'defaultActionButtonColor'
export type SizeToken =
  | 'radius'
  | 'margins'
  | 'margin'
  | 'size14'
  | 'size20'
  | 'size36'
  | 'logoWidth'
  | 'logoHeight'
  | 'loginLogoWidth'
  | 'loginLogoHeight'

export type TokenName = RuledToken | OwnToken | ColorToken | SizeToken | ImageToken | 'skinTitle'
