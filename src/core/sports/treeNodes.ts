/*
 * Defines the three levels of the sports tree and the maps that hold their nodes. The lists of
 * children lead down and the `parent` references lead up: event counts are stored on competitions
 * and summed upwards, while codes, paths and URLs are put together from the parents. All of these
 * are computed values, so the tree only has to assign fields and lists for them to follow. Nodes
 * are created with little more than an id and filled in afterwards.
 */
import { makeAutoObservable, ObservableMap, observableRef } from 'mobx'
import { slugify } from '@/core/utils'
import type { KeyMarketRecord } from '@/core/wire/wire'

/** A column of event rows. */
export interface KeyMarket extends KeyMarketRecord {
  isOU: boolean
  sport: string
}

const sum = <T>(list: readonly T[], count: (entry: T) => number) =>
  list.reduce((total, entry) => total + count(entry), 0)

/** A web path segment. One starting with "event" would be mistaken for an event link. */
export function pathName(name: string): string {
  // The check is on the slug, since case and accents are gone there: "Évents Cup" becomes
  // "events-cup" and then "-events-cup".
  const slug = slugify(name)
  return slug.startsWith('event') ? `-${slug}` : slug
}

export class SportNode {
  code = ''
  name = ''
  /**
   * The explicit `undefined` matters: MobX observes fields that exist when `makeAutoObservable`
   * runs, and a bare declaration may not create one.
   */
  weighting: number | undefined = undefined
  isRacing = false
  keyMarkets: KeyMarket[] = []
  categories: CategoryNode[] = []

  constructor(readonly id: string) {
    // The id never changes, so it needs no observing. The lists are compared by reference: assign
    // a new array, because changing one in place would notify nobody.
    makeAutoObservable(this, { id: false, keyMarkets: observableRef, categories: observableRef })
  }

  get keyMarketTypes(): string[] {
    return this.keyMarkets.map((market) => market.type)
  }

  get competitions(): CompetitionNode[] {
    return this.categories.flatMap((category) => category.competitions)
  }

  get numEventsInplay(): number {
    // Recomputed when a count of one of its competitions changes or when the lists are replaced.
    return sum(this.categories, (category) => category.numEventsInplay)
  }

  get numEventsInplayDisplayed(): number {
    return this.numEventsInplay
  }

  get path(): string {
    // The root of the colon-separated paths: "1", then "1:1001" for a category and "1:1001:10001"
    // for a competition.
    return this.id
  }

  get url(): string {
    // The one URL without an id at its end: a sport is identified by its code.
    return `/sports/${this.code.toLowerCase()}`
  }
}

/** A country, region or race course. */
export class CategoryNode {
  name = ''
  weighting: number | undefined = undefined
  countryCode: string | undefined = undefined
  competitions: CompetitionNode[] = []

  constructor(
    readonly id: string,
    public parent: SportNode,
  ) {
    // `parent` is observed so that the path, the URL and the sport's code follow when a category
    // is given another one.
    makeAutoObservable(this, { id: false, parent: observableRef, competitions: observableRef })
  }

  get sport(): string {
    return this.parent.code
  }

  get numEventsInplay(): number {
    return sum(this.competitions, (competition) => competition.numEventsInplay)
  }

  get numEventsInplayDisplayed(): number {
    return this.numEventsInplay
  }

  get path(): string {
    return `${this.parent.path}:${this.id}`
  }

  get url(): string {
    return `${this.parent.url}/${pathName(this.name)}/${this.id}`
  }
}

export class CompetitionNode {
  name = ''
  weighting: number | undefined = undefined
  /**
   * Zero until `takeCounts` writes it. The in-play numbers of categories and sports derive from
   * this field.
   */
  numEventsInplay = 0
  /** Outrights included. */
  numEventsDisplayed = 0
  numOutrightEvents = 0

  constructor(
    readonly id: string,
    public parent: CategoryNode,
  ) {
    makeAutoObservable(this, { id: false, parent: observableRef })
  }

  get sport(): string {
    return this.parent.sport
  }

  get numEventsInplayDisplayed(): number {
    return this.numEventsInplay
  }

  get path(): string {
    return `${this.parent.path}:${this.id}`
  }

  get url(): string {
    // Built on the sport's URL, because the category's ends with its own id:
    // "/sports/soccer/england/1001", but "/sports/soccer/england/-events-cup/10001".
    return `${this.parent.parent.url}/${pathName(this.parent.name)}/${pathName(this.name)}/${this.id}`
  }
}

/** Ids are strings in the app and numbers on the wire; lookups accept either. */
class IdMap<T> extends ObservableMap<string, T> {
  /**
   * 10001 and "10001" find the same entry. `set` is not widened in this way, so entries must be
   * stored under the string id.
   */
  override get(id: string | number): T | undefined {
    return super.get(String(id))
  }

  override has(id: string | number): boolean {
    return super.has(String(id))
  }
}

/** All current tree nodes, so that events can find their competition. */
export const treeNodes = {
  sports: new ObservableMap<string, SportNode>(),
  categories: new IdMap<CategoryNode>(),
  competitions: new IdMap<CompetitionNode>(),
}
