/*
 * Cuts a service's reply down to the members listed for its request, then changes how the
 * remaining values are written. `only` walks the reply and its tree in `members` side by side, and
 * `inOtherForm` converts the result. A request without a tree keeps all its members but is still
 * converted, while texts and class instances such as `Redirect` pass as they are. Neither step
 * modifies the reply it is given. Several requests share trees, so an edit to one can show in many
 * replies.
 */
import { is } from '@/core/wire/checks'

/** `all`: the member with whatever it holds. */
type Members = 'all' | { readonly [name: string]: Members }

const all = 'all' as const
/** Their names, each with all that it holds. */
const named = (names: string): Record<string, 'all'> => Object.fromEntries(names.split(' ').map((name) => [name, all]))

/**
 * Trees don't mark lists: `only` applies a subtree to each entry, so `wallets` may hold one wallet
 * or many.
 */
const balance = {
  ...named('currency activeFundsType withdrawal reserve'),
  wallets: named('fundType balance creditLimit'),
}
/**
 * The walk starts at the root of the reply, so the outer `Login` belongs to the tree.
 */
const login = {
  Login: {
    ...named('accountId username name email countryCode minStake sessionToken hlxGeoToken loginTime lastLoginTime'),
    ...named('termsAndConditions termsAndConditionsForPayments twoFactorAuthEnabled strongAuthenticationEnabled'),
    ...named('depositLifetimeLimitExceeded selfLimits registrationStatus emailConfirmationStatus rgVideo'),
    ...named('triggerPopUpForAccountDetailsUpdate'),
    accountBalance: balance,
  },
}
/**
 * Shared by the bets in lists and the bet in a placement's reply.
 */
const leg = {
  ...named('id selectionId partNo oddsType stake winType settlementTime resultType eventIsInplay eventTime'),
  ...named('teaserAdjust placeTerms odds'),
  event: named('id name'),
  competition: named('id name'),
  competitionParent: named('name'),
  selection: named('id name'),
  sport: named('id name'),
  market: named('name'),
}
const bet = {
  ...named('id type stake capturedStake betStatus displayStatus betTime freeBet liveBet buildABet betSlipId winType'),
  ...named('oddsBoostBonus oddsBoostBonusPcnt potentialOddsBoostBonusWinnings losingMultiplesBonus numLegs'),
  ...named('losingMultiplesType losingMultiplesCut teaserPrice totalPrice potentialTotalPayout potentialPayout'),
  ...named('potentialBonusWinnings autocashout bonusStake bonusFundsStake payout winnings totalPayout bonusWinnings'),
  parts: { betPart: leg },
}
const bets = { Bets: { bet } }
/**
 * The `bet` in here has a shorter list of its own, not the `bet` tree above. A member added to one
 * doesn't appear in the other.
 */
const placement: Members = {
  PlaceBetsResponse: {
    ...named('betSlipId geolocationFailureDetails newBalance'),
    betPlacementResult: {
      ...named('status rejectionReason limitedStake betType betNo betId totalStake totalPrice potentialPayout'),
      ...named('potentialTotalPayout potentialBonusWinnings'),
      betPartPlacementResult: named('selectionId status odds eventName marketName selectionName'),
      bet: {
        ...named('winType referredBetId teaserPrice buildABet freeBet potentialTotalPayout oddsBoostBonus'),
        ...named('oddsBoostBonusPcnt'),
        parts: { betPart: leg },
      },
    },
  },
}
/**
 * Members such as `freebet` and `oddsBoost` keep whatever they hold, while `depositBonus` is cut
 * to the names given.
 */
const entitlement = {
  ...named('accountBonusId accountBonusState entitlementType optInTime expiryOverride initialAmount'),
  ...named('freebetStakeOverride freebetStakeCurrency initialQualifyingStake qualifyingStake'),
  ...named('qualifyingStakeMetPercentage'),
  bonus: {
    ...named('id bonusCode name registrationBonus applicationType status expires availableFrom daysToActivate'),
    ...named('daysToFulfill bonusDescriptions freebet oddsBoost freeSpin losingMultipleInsurance'),
    ...named('genericBonusEntitlement freebetEntitlement'),
    // `getBonusDetails` has the rest.
    depositBonus: named('bonusFactor wageringFactor minDeposits maxDeposits daysToActivate daysToFulfill'),
  },
}
const entitlements = {
  TotalResult: {
    availableEntitlements: entitlement,
    activeEntitlements: entitlement,
    historicEntitlements: entitlement,
  },
}
/**
 * Names are compared exactly, so `reqiredThirdPartyValidation` keeps only a member with that very
 * spelling.
 */
const withdrawal = {
  ...named('status amount url errType error details value errorDescription placeholders'),
  ...named('reqiredThirdPartyValidation transReference formFields formFieldsPrefill merchantId requestKey digest'),
}

/** What any operator's server tells, by request. The others send all that this one has. */
const members: Readonly<Record<string, Members>> = {
  login,
  singleSignOnLogin: login,
  getBalance: { AccountBalance: balance },
  updateActiveWallet: { AccountBalance: balance },
  getOpenBets: bets,
  getClosedBets: bets,
  placeBets: placement,
  calculateCashout: { CalculateCashoutResponse: { cashoutResult: named('betId betNo status cashoutValue') } },
  cashoutBet: named('status betId balance cashedOutAmount rejectionCode calculatedOfferAmount'),
  getBonusEntitlements: entitlements,
  saveAccountEntitlement: entitlements,
  voidAccountEntitlement: entitlements,
  depositLimits: { firstDeposit: all, brandLimits: { limits: named('paymentMethod gateway isAllowed minLimit') } },
  getWithdrawalLimits: {
    brandLimits: { limits: named('brand paymentMethodCode gateway currencyCode isAllowed minLimit maxLimit') },
  },
  checkForDeposits: named('amount currency paymentMethod responseJson linkedTransRef'),
  searchWithdrawals: named('status paymentMethod gateway transRef'),
  getWithdrawalDetails: withdrawal,
  postWithdrawalDetails: withdrawal,
  getWithdrawalRegistrationDetails: withdrawal,
  thirdPartyDetermination: withdrawal,
  resumeWithdrawal: withdrawal,
  register: named('status errorFields extraFields warningFields'),
  quickRegister: named('status errorFields extraFields warningFields'),
  updateRegister: named('status errorFields extraFields warningFields'),
}

/** Numbers come as texts, and what is empty doesn't come at all. */
function inOtherForm(value: unknown): unknown {
  // 3.5 becomes `'3.5'`. Booleans fall through to the end and stay booleans.
  if (typeof value === 'number') return String(value)
  if (Array.isArray(value)) return value.map(inOtherForm)
  if (!is.record(value)) return value
  // Zero and false aren't empty: 0 stays, as `'0'`. The test sees a member before its conversion,
  // so an object that loses all its members remains as an empty object. Empty texts inside a list
  // stay too, as only members of objects are dropped.
  const isEmpty = (member: unknown) => member === '' || (Array.isArray(member) && !member.length)
  return Object.fromEntries(
    Object.entries(value).flatMap(([name, member]) => (isEmpty(member) ? [] : [[name, inOtherForm(member)]])),
  )
}

/**
 * With the tree of `sport`, `{ id: 7, name: 'Tennis', order: 2 }` loses `order`. `inOtherForm`
 * later turns the 7 into `'7'`.
 */
function only(kept: Members, value: unknown): unknown {
  if (Array.isArray(value)) return value.map((entry) => only(kept, entry))
  // A value that isn't a record is kept even where the tree goes deeper, as there is nothing to
  // cut.
  if (kept === all || !is.record(value)) return value
  return Object.fromEntries(
    Object.entries(value).flatMap(([name, member]) => {
      // The loop runs over the reply, so a listed member that the reply lacks isn't added.
      const inner = kept[name]
      return inner ? [[name, only(inner, member)]] : []
    }),
  )
}

/** The reply of a server that tells no more than it must, in other forms than this one's usual. */
export const plainReply = (request: string, reply: unknown): unknown =>
  Array.isArray(reply) || (is.record(reply) && reply.constructor === Object)
    ? inOtherForm(only(members[request] ?? all, reply))
    : reply
