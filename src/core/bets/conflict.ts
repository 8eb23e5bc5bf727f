interface EventLeg {
  eventId: string | number
  /** Absent counts as 1. */
  relatedContigencyNum?: number
}

/** Do two legs of one event depend on each other, so that no parlay may hold both? A leg numbered 1 fits no other. */
export const conflict = (legs: readonly EventLeg[]): boolean =>
  legs.some(({ eventId, relatedContigencyNum: own = 1 }, position) =>
    legs.slice(0, position).some(({ eventId: earlier, relatedContigencyNum: other = 1 }) => {
      return String(earlier) === String(eventId) && (own === other || own === 1 || other === 1)
    }),
  )
