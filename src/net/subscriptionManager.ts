import { SocketMessages } from './eventNames'
import { WebSocketEventEmitter } from './WebSocketEventEmitter'

/** A text of ids joined by ",", or a list. */
type Ids = string | readonly (string | number)[] | undefined
/** 1 adds, 2 removes, anything else sends the full set. */
type Mode = number
type Key = 'toAdd' | 'toRemove' | 'subscriptions'

interface TopicEntry {
  name: string
  ids: string
}

const isEmpty = (ids: Ids): boolean => !ids?.length
const split = (ids: Ids): string[] => (typeof ids === 'string' ? ids.split(',') : (ids ?? []).map(String)).filter(Boolean)

/** One subject of the sports stream, and how many subscribers hold each of its ids. */
export class SubscriptionTopic {
  private ids = new Map<string, number>()

  constructor(
    readonly name: string,
    /** Stands for everything. */
    readonly wildcard = '*',
  ) {}
