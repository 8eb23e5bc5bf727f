/** Keeps keyboards and screen readers away from a view that stays visible. */
export const outOfReach = { 'aria-hidden': true, inert: true }
