/*
 * Loads the events of one competition and turns them into tabs, taking names and params from the
 * base class. `fetch` starts the load, and the getters derive the spinner state and the tabs from
 * the resource's value.
 */
import { appStore } from '@/base/appStore'
import { onLongAbsence } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import { core, type EventNode } from '@/core'
import { displayTime } from '@/ui/format/displayTime'
import { CompetitionTabsPM } from './CompetitionTabsPM'

/** The races of a meeting, by start time. */
export class RacingCompetitionHeaderPM extends CompetitionTabsPM {
  /**
   * The arrow reads `params` when a load runs, so a load after `update` asks for the new
   * competition.
   */
  private readonly races = new Resource(() => this.fetchEvents(), { isPublic: true, repeatWhileObserved: true })

  fetch(): void {
    void this.races.load()
  }

  mount() {
    return onLongAbsence.add(this.races.reload)
  }

  /** Only at first: the tabs stay while they are refreshed. */
  get loading(): boolean {
    // A failed first load also ends the spinner, leaving an empty strip.
    return this.races.value === undefined && !this.races.hasFailed
  }

  /**
   * `toSorted` returns a copy, so the resource's own array keeps its order.
   */
  get eventTabs() {
    return (this.races.value ?? [])
      .toSorted((a, b) => a.eventTime - b.eventTime)
      .map((race) => ({
        id: race.id,
        title: displayTime(race.eventTime).format('HH:mm'),
        day: displayTime(race.eventTime).format('ddd'),
        active: race.id === String(this.params.eventId),
        open: () => appStore.showRace(race.id),
      }))
  }

  private fetchEvents(): Promise<EventNode[]> {
    const filters = [{ field: 'compId' as const, values: [this.params.compId] }]
    return core.sports.getEvents({ filters, options: { sort: 'eventTime' } })
  }
}
