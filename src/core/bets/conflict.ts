interface EventLeg {
  eventId: string | number
  /** Defaults to 1. */
  relatedContigencyNum?: number
}

/**
 * Whether legs of one event are related, so that no parlay may hold both. A leg numbered 1 conflicts with every other.
 */
export const conflict = (legs: readonly EventLeg[]): boolean =>
  legs.some(({ eventId, relatedContigencyNum: own = 1 }, position) =>
    legs.slice(0, position).some(({ eventId: earlier, relatedContigencyNum: other = 1 }) => {
      return String(earlier) === String(eventId) && (own === other || own === 1 || other === 1)
    }),
  )
