// Milliseconds.
export const QUARTER_SECOND = 250
/**
 * A literal of its own: changing QUARTER_SECOND does not move it.
 */
export const HALF_SECOND = 500
export const ONE_SECOND = 1000
