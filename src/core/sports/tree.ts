/*
 * Loads the sports tree and keeps it as one observable store. `update` fetches a reply,
 * `readTreeReply` checks it, and `take` merges it into long-lived nodes held in the `treeNodes`
 * maps. `Sports` says what is in the current tree and in which order, while the maps also keep
 * nodes that have left it. `takeCounts` writes to competitions alone, and the totals above them
 * are computed from there. Lookups that find no tree node go on to `nodeCache`, where the events
 * are.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { Backoff } from '@/core/Backoff'
import { request } from '@/core/http'
import { options } from '@/core/options'
import { readTreeReply, type TreeReply } from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'
import type { EventNode } from './EventNode'
import { nodeCache } from './nodeCache'
import { CategoryNode, CompetitionNode, SportNode, treeNodes } from './treeNodes'

type TreeNode = SportNode | CategoryNode | CompetitionNode

/**
 * The request under way, shared by all callers of `update` until it has ended.
 */
let loading: Promise<void> | undefined
let retry: ReturnType<typeof setTimeout> | undefined
/**
 * Never reset: retries end for good with the first success, because `isLoaded` doesn't turn false
 * again.
 */
const backoff = new Backoff()

/** Sports, categories and competitions, with their event counts. Empty until loaded. */
class Tree {
  /**
   * The same map objects as in `treeNodes`, not copies, so a node added here is found there too.
   */
  readonly sports = treeNodes.sports
  readonly categories = treeNodes.categories
  readonly competitions = treeNodes.competitions
  Sports: SportNode[] = []
  /** Loaded at least once. */
  isLoaded = false
  highlightedEvents: EventNode[] = []
  /**
   * Ids are kept instead of nodes, and `highlights` looks them up whenever it is computed.
   */
  private highlighted: { id: number; weighting: number }[] = []

  constructor() {
    // With `observableRef` just the assignment of a new array is noticed, so replace these lists
    // and don't push to them. `autoBind` lets methods be passed around without their object.
    makeAutoObservable<this, 'highlighted'>(
      this,
      { Sports: observableRef, highlightedEvents: observableRef, highlighted: observableRef },
      { autoBind: true },
    )
  }

  get Competitions(): CompetitionNode[] {
    return this.Sports.flatMap((sport) => sport.competitions)
  }

  get inplaySports(): SportNode[] {
    return this.Sports.filter((sport) => sport.numEventsInplay > 0)
  }

  get numEventsInplayDisplayed(): number {
    return this.Sports.reduce((total, sport) => total + sport.numEventsInplay, 0)
  }

  /** Highlighted competitions, with their own weighting. */
  get highlights() {
    // An id without a node is dropped. `flatMap` makes a new array, so the sort leaves
    // `highlighted` as it was.
    return this.highlighted
      .flatMap(({ id, weighting }) => {
        const competition = this.competitions.get(id)
        return competition ? { id: competition.id, name: competition.name, sport: competition.sport, weighting } : []
      })
      .sort((a, b) => b.weighting - a.weighting)
  }

  getNodeById(id: string | number): TreeNode | undefined {
    // If an id occurred on two levels, the competition would win over the category, and both over
    // the sport.
    return this.competitions.get(id) ?? this.categories.get(id) ?? this.getSportById(id)
  }

  getSportById(id: string | number): SportNode | undefined {
    // A scan, because the `sports` map is keyed by code. It finds sports of the current tree, not
    // ones that have left it.
    return this.Sports.find((sport) => sport.id === String(id))
  }

  getSportByCode(code: string): SportNode | undefined {
    // The map's keys are the codes as received, so this relies on their being in upper case.
    return this.sports.get(code.toUpperCase())
  }

  getNodeName(id: string | number, fallback = ''): string {
    // With `||` a node whose name is still empty gives the fallback too, not just a missing node.
    return (this.getNodeById(id) ?? nodeCache.getNode(id))?.name || fallback
  }

  getNodeUrl(id: string | number, _flag?: boolean): string {
    return this.getNodeById(id)?.url ?? this.getEventUrl(id)
  }

  getSportUrl(code: string, _flag?: boolean): string {
    return this.getSportByCode(code)?.url ?? ''
  }

  getEventUrl(id: string | number): string {
    return nodeCache.getEvent(id)?.url ?? ''
  }

  /** Reloads the tree. On failure the old one stays; the first load is retried until it succeeds. */
  update(): Promise<void> {
    // Calls during a request get the same promise, so two replies can't overtake each other. A
    // failed request ends in a warning and not in a rejection, so callers must look at `isLoaded`
    // to learn the outcome.
    loading ??= request('GET', ['tree'])
      .then(
        (reply) => {
          // The identity check tells two empty results apart. For `sports: []` the reader hands
          // back the array it was given, and the tree is taken. For a list whose entries were all
          // unreadable the result is a different, empty array, and the old tree stays.
          const tree = readTreeReply(reply)
          // One without sports is a tree too, unless they are missing or can't be read.
          if (tree && (tree.sports.length || tree.sports === reply.sports)) this.take(tree)
          else devWarn('The sports tree came in an unknown form')
        },
        (error: unknown) => devWarn('The sports tree was not loaded', error),
      )
      .finally(() => {
        // Must be cleared before the retry runs, or `update` would return the finished promise and
        // request nothing.
        loading = undefined
        // A call from elsewhere may have failed while a retry was waiting. Clearing that one first
        // keeps it to a single timer.
        clearTimeout(retry)
        if (!this.isLoaded) retry = setTimeout(() => void this.update(), backoff.next())
      })
    return loading
  }

  /** For callers that can't work without the tree. Rejects when it fails to load. */
  async ready(): Promise<void> {
    if (!this.isLoaded) await this.update()
    // Checked again because `update` also resolves after a failed request.
    if (!this.isLoaded) throw new Error('There is no sports tree yet')
  }

  /** A flat list of each competition's in-play, displayed and outright counts. */
  takeCounts(counts: readonly number[]): void {
    // An incomplete group at the end is ignored: with 9 numbers the loop handles those at 0 and 4
    // and stops at 8, as 8 + 3 is not below 9.
    for (let at = 0; at + 3 < counts.length; at += 4) {
      const competition = this.competitions.get(counts[at] ?? 0)
      if (!competition) continue
      competition.numEventsInplay = counts[at + 1] ?? 0
      competition.numEventsDisplayed = counts[at + 2] ?? 0
      competition.numOutrightEvents = counts[at + 3] ?? 0
    }
  }

  /** One node per id, for the life of the process: events still refer to a competition that has left the tree. */
  private take(reply: TreeReply): void {
    this.isLoaded = true
    // Competitions that are missing from the reply keep their nodes, so without this they would
    // also keep their last counts. Those in the reply get theirs further down.
    for (const id of this.competitions.keys()) this.takeCounts([Number(id), 0, 0, 0])
    this.Sports = reply.sports.map((record) => {
      // Sports are matched by code, the levels below by id.
      const sport = this.sports.get(record.code) ?? new SportNode(String(record.id))
      const { code, weighting, isRacing = false } = record
      // A part of the tree without a name has that of the part above it.
      const name = record.name || options.translate(`sport.name.${code.toLowerCase()}`) || code
      Object.assign(sport, { code, name, weighting, isRacing })
      sport.keyMarkets = record.keyMarkets.map((market) => ({
        ...market,
        isOU: market.type.endsWith(':OU'),
        sport: code,
      }))
      sport.categories = record.categories.map((part) => {
        const category = this.categories.get(part.id) ?? new CategoryNode(String(part.id), sport)
        // The constructor sets the parent of a new node only, so a known category that has moved
        // gets its new one here.
        Object.assign(category, { parent: sport, name: part.name || name, countryCode: part.countryCode })
        category.competitions = part.competitions.map((leaf) => {
          const competition = this.competitions.get(leaf.id) ?? new CompetitionNode(String(leaf.id), category)
          // `category.name` already has its own fallback applied, so this may be the sport's name.
          Object.assign(competition, { parent: category, name: leaf.name || category.name, weighting: leaf.weighting })
          this.competitions.set(competition.id, competition)
          // After the `set` above, because `takeCounts` finds the competition through the map and
          // would skip a new one.
          this.takeCounts([leaf.id, ...leaf.count])
          return competition
        })
        this.categories.set(category.id, category)
        return category
      })
      this.sports.set(code, sport)
      return sport
    })
    this.highlighted = reply.highlights
    // Events that aren't cached at this moment are left out. Those that are also get the
    // highlight's weighting written to them.
    this.highlightedEvents = reply.highlightedEvents.flatMap(({ id, weighting }) => {
      const event = nodeCache.events.get(id)
      if (event) event.weighting = weighting
      return event ?? []
    })
  }
}

export const tree = new Tree()
