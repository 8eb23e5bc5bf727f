/** A pre-built parlay is named after its legs. */
export const preBuiltLegs = (name: string): string[] => name.split(',').map((leg) => leg.trim())
