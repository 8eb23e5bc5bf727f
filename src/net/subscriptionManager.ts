import { SocketMessages } from './eventNames'
import { WebSocketEventEmitter } from './WebSocketEventEmitter'

/** A comma-separated string of ids, or a list. */
type Ids = string | readonly (string | number)[] | undefined

/** 1 adds, 2 removes, any other sends the full set. */
type Mode = number

interface TopicEntry {
  name: string
  ids: string
}

const isEmpty = (ids: Ids): boolean => !ids?.length

/**
 * One topic of the sports stream. Ids are reference-counted, so that one subscriber can leave without affecting the
 * others.
 */
class SubscriptionTopic {
  private counts = new Map<string, number>()
  private checker: SubscriptionTopic | undefined

  constructor(
    readonly name: string,
    /** The value that means all ids. */
    readonly wildcard = '*',
  ) {}

  add(ids: readonly string[]): void {
    for (const id of ids) this.counts.set(id, (this.counts.get(id) ?? 0) + 1)
  }

  remove(ids: readonly string[]): void {
    for (const id of ids) {
      const count = (this.counts.get(id) ?? 0) - 1
      if (count > 0) this.counts.set(id, count)
      else this.counts.delete(id)
    }
  }

  /** Updates the counts and returns what to send: these ids or, for the full set, all that are held. */
  action(mode: Mode, ids: Ids): TopicEntry {
    const given = (isEmpty(ids) ? this.wildcard : String(ids)).split(',')
    if (mode === 2) this.remove(given)
    else this.add(given)
    return this.get(mode === 1 || mode === 2 ? given : undefined)
  }

  get(ids: readonly string[] = [...this.counts.keys()]): TopicEntry {
    const { checker } = this
    return { name: this.name, ids: (checker ? ids.filter((id) => checker.counts.has(id)) : ids).join(',') }
  }

  size(): number {
    return this.counts.size
  }

  reset(): void {
    this.counts.clear()
  }

  /** From now on only ids that the other topic also holds are sent. */
  check(topic: SubscriptionTopic): void {
    this.checker = topic
  }

  /** Decrements every id's count. */
  release(): TopicEntry {
    const held = [...this.counts.keys()]
    this.remove(held)
    return this.get(held)
  }
}

/**
 * Turns sports data subscriptions into one payload per change. Nothing sends them: the bus's `subscribe` is not filled,
 * and the app's live data comes through `core/stream`.
 */
class SubscriptionManager {
  readonly topics = {
    EventDetails: new SubscriptionTopic('eventDetails'),
    EventSummary: new SubscriptionTopic('eventSummaries'),
    MarketTypes: new SubscriptionTopic('marketTypes', ''),
    Schedule: new SubscriptionTopic('schedule'),
    Cashout: new SubscriptionTopic('cashout'),
  }
  private lastPayload = ''

  constructor(private bus = WebSocketEventEmitter.getInstance()) {}

  start(): void {
    const { bus } = this
    bus.add.fill((kind, ...values) => this.run(1, kind, values as Ids[]))
    bus.remove.fill((kind, ...values) => this.run(2, kind, values as Ids[]))
    bus.clear.fill(() => this.clear())
    bus.on(SocketMessages.LOGIN, () => this.resend())
  }

  /** An unknown kind is treated as an event view. */
  run(mode: Mode, kind: string, [first, second, third]: readonly Ids[]): void {
    switch (kind) {
      case 'eventDetails':
        return this.subscribeToEventDetails(mode, first, second)
      case 'events':
        return this.subscribeToEventsAndSchedule(mode, first, second)
      case 'markets':
        return this.subscribeToMarketsAndSchedule(mode, first, second, third)
      case 'eventSummaryAndSchedule':
        return this.subscribeToEventSummaryAndSchedule(mode, first, second)
      case 'schedule':
        return this.subscribeToSchedule(mode, first)
      case 'cashout':
        return this.subscribeToCashout(mode, first)
      case 'summaryOnly':
        return this.subscribeToEventsOnly(mode, first, second, third)
      default:
        return this.subscribeToEventView(mode, first, second, third)
    }
  }

  subscribeToEventView(mode: Mode, scheduleIds: Ids, eventIds: Ids, marketTypes: Ids): void {
    if (isEmpty(eventIds)) return
    const { EventSummary, MarketTypes, Schedule } = this.topics
    this.publish(mode, [
      EventSummary.action(mode, eventIds),
      MarketTypes.action(mode, marketTypes),
      Schedule.action(mode, scheduleIds),
    ])
  }

  subscribeToMarketsAndSchedule(mode: Mode, scheduleIds: Ids, eventIds: Ids, marketTypes: Ids): void {
    if (!isEmpty(marketTypes)) this.subscribeToEventView(mode, scheduleIds, eventIds, marketTypes)
  }

  subscribeToEventsAndSchedule(mode: Mode, scheduleIds: Ids, eventIds: Ids): void {
    if (isEmpty(eventIds)) return
    const { EventSummary, Schedule } = this.topics
    this.publish(mode, [EventSummary.action(mode, eventIds), Schedule.action(mode, scheduleIds)])
  }

  subscribeToEventSummaryAndSchedule(mode: Mode, scheduleIds: Ids, eventIds: Ids): void {
    this.subscribeToEventsAndSchedule(mode, scheduleIds, eventIds)
  }

  subscribeToEventsOnly(mode: Mode, _scheduleIds: Ids, eventIds: Ids, marketTypes: Ids): void {
    if (isEmpty(eventIds)) return
    const { EventSummary, MarketTypes } = this.topics
    this.publish(mode, [EventSummary.action(mode, eventIds), MarketTypes.action(mode, marketTypes)])
  }

  subscribeToEventDetails(mode: Mode, eventIds: Ids, marketTypes: Ids): void {
    if (isEmpty(eventIds)) return
    const { EventDetails, MarketTypes } = this.topics
    const details = EventDetails.action(mode, eventIds)
    this.publish(mode, isEmpty(marketTypes) ? [details] : [details, MarketTypes.action(mode, marketTypes)])
  }

  subscribeToSchedule(mode: Mode, scheduleIds: Ids): void {
    if (!isEmpty(scheduleIds)) this.publish(mode, [this.topics.Schedule.action(mode, scheduleIds)])
  }

  subscribeToCashout(mode: Mode, betIds: Ids): void {
    if (!isEmpty(betIds)) this.publish(mode, [this.topics.Cashout.action(mode, betIds)])
  }

  /** A new connection has no state, so it gets all held ids, even if that repeats the last payload. */
  resend(): void {
    this.lastPayload = ''
    const held = Object.values(this.topics).filter((topic) => topic.size())
    this.publish(
      0,
      held.map((topic) => topic.get()),
    )
  }

  clear(): void {
    this.publish(
      2,
      Object.values(this.topics).map((topic) => topic.release()),
    )
  }

  /** Clears everything without emitting. */
  reset(): void {
    for (const topic of Object.values(this.topics)) topic.reset()
  }

  private publish(mode: Mode, entries: readonly TopicEntry[]): void {
    if (!entries.length) return
    const sorted = [...entries].sort((a, b) => (a.name < b.name ? -1 : 1))
    const payload = JSON.stringify(
      mode === 1 ? { snapshotResponse: true, toAdd: sorted } : { [mode === 2 ? 'toRemove' : 'subscriptions']: sorted },
    )
    if (payload === this.lastPayload) return
    this.lastPayload = payload
    this.bus.subscribe(payload)
  }
}

export const subscriptionManager = new SubscriptionManager()
