/*
 * Answers the social requests of the sandbox: profiles, follows, feeds of shared bets, combos and
 * chat credentials. A typical service works out the viewer from the session, picks members or bets
 * from the world and passes them through the record functions, which shape the reply for that
 * viewer. The profile update and the two follow services change members of the world in place, so
 * later requests see the change. A lookup that fails ends in a refusal, which stops the answer at
 * once.
 */
import { flag, number } from '@sandbox/http/parameters'
import { refuseWith } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { dollars } from '@sandbox/world/accounts/Account'
import type { Session } from '@sandbox/world/accounts/Session'
import type { Member } from '@sandbox/world/social/members'
import { startOf, type Combo, type SharedBet } from '@sandbox/world/social/SharedBets'
import type { World } from '@sandbox/world/World'
import { systemBetOf } from '@/core/bets/betTypes'
import { parlayPrice } from '@/core/bets/returns'
import { unpackPrice } from '@/core/wire/wire'
import type { ComboBoostRecord, FeedEntryRecord, ProfileRecord, SocialBetRecord } from '@/core/wire/wireSocial'

const leaderboardPlaces = 5
const longestPage = 100

interface Feed {
  id: number
  name: string
  /** From all bets on show, newest first. */
  select(bets: SharedBet[], viewer: Member | undefined): SharedBet[]
}

/**
 * A guest has no viewer, so the test in the second feed gives undefined for each bet and the feed
 * is empty. The last feed uses `toSorted`, which copies and is stable: bets that start at the same
 * time stay newest first.
 */
const feeds: readonly Feed[] = [
  { id: 1, name: 'Latest', select: (bets) => bets },
  { id: 2, name: 'Following', select: (bets, viewer) => bets.filter(({ owner }) => viewer?.following.has(owner)) },
  { id: 3, name: 'Boosted', select: (bets) => bets.filter(({ combo }) => combo.boost) },
  { id: 4, name: 'Starting Soon', select: (bets) => bets.toSorted((a, b) => startOf(a.combo) - startOf(b.combo)) },
]

/**
 * Returning `never` lets `find(...) ?? notFound()` keep the plain member type, as nothing after it
 * runs.
 */
const notFound = (): never => refuseWith(404, 'NOT_FOUND', 'There is no such profile')

/**
 * Gives undefined for a request without a session, which is how the services with an optional
 * session know a guest.
 */
const viewerOf = ({ community }: World, session: Session | undefined) => session && community.memberOf(session.account)

/**
 * The position counts from 1: the first in the ranking has index 0 and gets 1. A member missing
 * from the ranking would get 0. The two flags are left out when they do not hold, never sent as
 * false.
 */
function profileRecord({ community, sharedBets }: World, member: Member, viewer: Member | undefined): ProfileRecord {
  return {
    accountId: member.id,
    alias: member.alias,
    position: community.ranking.indexOf(member) + 1,
    followersCount: community.followersOf(member),
    openBetsCount: sharedBets.of(member).length,
    ...(member.recommended && { recommended: true }),
    ...(viewer?.following.has(member) && { loggedInAccountFollowing: true }),
  }
}

/**
 * Parts keep the order of the combo's selections and count from 1. Private members who took over
 * the combo are left out of `comboRebetAccounts`, except the viewer, who still finds their own id
 * there.
 */
function betRecord({ id, owner, type, combo }: SharedBet, viewer: Member | undefined): SocialBetRecord {
  // A price that unpacks to 0 is replaced by 1, so the total is not worked out from a zero price.
  const legs = combo.selections.map(({ record }) => ({ price: unpackPrice(record.price) || 1 }))
  return {
    comboId: combo.id,
    type,
    parts: combo.selections.map(({ record, market }, index) => ({
      partNo: index + 1,
      selectionId: record.id,
      selectionName: record.name ?? '',
      marketName: market.record.name,
      eventName: market.event.record.name,
    })),
    _openBet: {
      id,
      accountId: owner.id,
      comboRebetAccounts: [...combo.rebets].filter((each) => !each.isPrivate || each === viewer).map((each) => each.id),
      totalPrice: parlayPrice(legs, systemBetOf(type, legs.length)),
    },
  }
}

/**
 * Takes `claims` and `leastStake` out because they are sent in another form: the number of claims
 * instead of the claims, and the stake through `dollars`. All other fields of a boost go out
 * unchanged, so a field added to it reaches clients too.
 */
function boostRecord({ id: comboId, boost }: Combo): ComboBoostRecord | undefined {
  if (!boost) return undefined
  const { claims, leastStake, ...terms } = boost
  return { ...terms, comboId, claimed: claims.size, minumumStakeAmount: dollars(leastStake) }
}

/** The bets' events, with the markets of their legs. */
function eventRecords({ sports }: World, bets: readonly SharedBet[]) {
  // The sets remove duplicates by identity. Two bets on one market give that market once, and two
  // markets of one event give that event once.
  const markets = new Set(bets.flatMap(({ combo }) => combo.selections.map(({ market }) => market)))
  const events = new Set([...markets].map(({ event }) => event))
  return [...events].map((event) => sports.recordOf(event, (market) => markets.has(market)))
}

/**
 * Each key becomes both the service name and the last part of its path, so an entry added here
 * adds an endpoint. For a guest the comparison with the viewer drops nobody.
 */
const profileLists: Record<string, (ranking: Member[], viewer: Member | undefined) => Member[]> = {
  leaderboard: (ranking) => ranking.slice(0, leaderboardPlaces),
  recommended: (ranking, viewer) => ranking.filter((member) => member.recommended && member !== viewer),
}

export const socialServices: readonly Service[] = [
  service({
    name: 'socialAccount',
    at: 'GET core/social/accounts/:id',
    session: 'optional',
    reads: { id: number },
    // A bet without a boost adds nothing to `comboBoosts`: its undefined becomes an empty array,
    // which `flatMap` flattens away.
    answer({ world, session, params }) {
      const viewer = viewerOf(world, session)
      const member = world.community.find(params.id ?? 0, viewer) ?? notFound()
      const bets = world.sharedBets.of(member)
      return {
        accountId: member.id,
        alias: member.alias,
        profileImageName: member.picture,
        profile: profileRecord(world, member, viewer),
        bets: bets.map((bet) => betRecord(bet, viewer)),
        comboBoosts: bets.flatMap(({ combo }) => boostRecord(combo) ?? []),
        events: eventRecords(world, bets),
      }
    },
  }),
  service({
    name: 'socialProfile',
    at: 'GET core/social/profile',
    session: 'needed',
    answer: ({ world, session }) => ({ privateProfile: world.community.memberOf(session.account).isPrivate }),
  }),
  service({
    name: 'updateSocialProfile',
    at: 'PUT core/social/profile',
    session: 'needed',
    reads: { privateProfile: flag },
    answer({ world, session, params }) {
      const member = world.community.memberOf(session.account)
      // `??` lets false through, so a profile can be made public again. Only a missing flag is
      // refused, and then the member stays as it was.
      member.isPrivate = params.privateProfile ?? refuseWith(400, 'BAD_REQUEST', 'privateProfile is missing')
      return { privateProfile: member.isPrivate }
    },
  }),
  ...Object.entries(profileLists).map(([name, select]) =>
    service({
      name,
      at: `GET core/social/${name}`,
      session: 'optional',
      answer({ world, session }) {
        const viewer = viewerOf(world, session)
        return { profiles: select(world.community.ranking, viewer).map((each) => profileRecord(world, each, viewer)) }
      },
    }),
  ),
  service({
    name: 'socialFeeds',
    at: 'GET core/social/feeds',
    session: 'none',
    answer: () => ({ feeds: feeds.map(({ id, name }) => ({ id, name })) }),
  }),
  service({
    name: 'socialFeed',
    at: 'GET core/social/feeds/:id',
    session: 'optional',
    reads: { id: number, from: number, count: number },
    // `from` is an offset in bets, not a page number. With `from` 40 and `count` 500 the end is 40
    // + 100 = 140, and `more` is true only if the feed holds over 140 bets.
    answer({ world, session, params: { id, from = 0, count = 20 } }) {
      const feed = feeds.find((each) => each.id === id) ?? refuseWith(404, 'NOT_FOUND', 'There is no such feed')
      const viewer = viewerOf(world, session)
      // `flatMap` builds a new array, so sorting it in place leaves the world's own lists alone.
      const newest = world.community.ranking
        .flatMap((member) => world.sharedBets.of(member))
        .sort((one, other) => other.placedAt - one.placedAt)
      // The feed selects before the page is cut, so offsets and `more` count the bets of this feed
      // and not all bets.
      const all = feed.select(newest, viewer)
      const end = from + Math.min(count, longestPage)
      const bets = all.slice(from, end)
      const entries = bets.map((bet): FeedEntryRecord => ({
        profile: profileRecord(world, bet.owner, viewer),
        bet: betRecord(bet, viewer),
        comboBoost: boostRecord(bet.combo),
      }))
      return { entries, more: end < all.length, events: eventRecords(world, bets) }
    },
  }),
  ...(['PUT', 'DELETE'] as const).map((method) =>
    service({
      name: method === 'PUT' ? 'follow' : 'unFollow',
      at: `${method} core/social/follows/:id`,
      session: 'needed',
      reads: { id: number },
      // One handler serves both methods. The followers are counted after the change, so the reply
      // already reflects it.
      answer({ world: { community }, session, params }) {
        const viewer = community.memberOf(session.account)
        const member = community.find(params.id ?? 0, viewer) ?? notFound()
        if (method === 'PUT') viewer.following.add(member)
        else viewer.following.delete(member)
        return { followersCount: community.followersOf(member) }
      },
    }),
  ),
  service({
    name: 'getSocialCombo',
    at: 'GET social/combos/:id',
    session: 'optional',
    reads: { id: number },
    answer({ world, params }) {
      const combo = world.sharedBets.findCombo(params.id ?? 0)
      // An unknown combo is not refused: the reply has an empty list and no `earliestEventTime`.
      if (!combo) return { selectionIds: [] }
      return { selectionIds: combo.selections.map(({ record }) => record.id), earliestEventTime: startOf(combo) }
    },
  }),
  service({
    name: 'getChatToken',
    at: 'GET social/chat/token',
    session: 'needed',
    // A client passes these credentials on in the `connect` request of the chat websocket.
    answer: ({ world, session }) => world.chat.credentialsOf(session),
  }),
]
