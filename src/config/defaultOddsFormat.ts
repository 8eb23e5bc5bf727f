import { buildFeature } from './features'

/** For visitors, and for customers who have chosen none. */
export const defaultOddsFormat = (): string => String(buildFeature('odds.default') ?? 'decimal')
