/** A pre-built parlay is named after its legs. */
export const legsOf = (name: string): string[] => name.split(',').map((leg) => leg.trim())
