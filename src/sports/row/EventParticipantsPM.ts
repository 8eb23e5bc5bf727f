/*
 * Works out which sides of an event to show, in which order, and the name, pitcher and score
 * letter of each. The getters read the live event on every call and keep no copy, so they follow a
 * change of swapNames.
 */
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import type { EventNode } from '@/core'
import { shortenTeamName } from '@/ui/format/texts'
import { openEvent } from './openEvent'

export interface EventParticipantsProps {
  event: EventNode
  /** Only this side: "0" or "1". */
  displaySinglePos?: string | undefined
  horizontal?: boolean | undefined
}

/** Positions are in feed order; score letters are in display order. */
export class EventParticipantsPM {
  constructor(readonly props: EventParticipantsProps) {}

  get horizontal(): boolean {
    return this.props.horizontal ?? false
  }

  /**
   * Full names appear only in a horizontal layout with the feature off.
   */
  get showShortName(): boolean {
    return Boolean(Globals.Features('events.sports.showShortName')) || !this.horizontal
  }

  get positions(): number[] {
    const { displaySinglePos, event } = this.props
    // Text that isn't a number parses to NaN and falls back to position 0.
    if (displaySinglePos !== undefined) return [Number.parseInt(displaySinglePos, 10) || 0]
    return event.swapNames ? [1, 0] : [0, 1]
  }

  getScoreTeam(position: number): 'A' | 'B' {
    if (position !== 0 && position !== 1) return 'A'
    // With swapNames, position 1 gives A and position 0 gives B; without it, 0 gives A and 1 gives
    // B.
    return (position === 1) === this.props.event.swapNames ? 'A' : 'B'
  }

  getPitcher(position: number): string | undefined {
    const { pitchers } = this.props.event
    if (pitchers.length < 2) return undefined
    const side = (position === 0 || position === 1) && this.getScoreTeam(position) === 'B' ? 'AWAY' : 'HOME'
    return pitchers.find(({ competitor }) => competitor === side)?.name
  }

  getName(position: number): string {
    const { event } = this.props
    const participant = event.participants[position]
    if (!participant) return ''
    const code = Globals.Features('events.displayRotationCodes') ? (event.rotationCodes[position] ?? '') : ''
    if (!this.showShortName) return `${code} ${participant.name}`
    // True exactly when getScoreTeam gives B, so name and score agree.
    const isSecond = (position === 1) !== event.swapNames
    const veryShort = isSecond ? event.participantBVeryShortName : event.participantAVeryShortName
    return `${code} ${veryShort || participant.names.shortName || shortenTeamName(participant.name)}`
  }

  /**
   * An arrow property, because pressOnce receives it detached from the model.
   */
  onClick = (): void => {
    analyticsStore.setCurrentScreen('EventDetailView')
    openEvent(this.props.event)
  }
}
