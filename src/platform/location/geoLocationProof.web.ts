import type { LocationModule } from './geoLocationProof'
import { fallbackLocationModule } from './locationStandIn'

/** The location service has no module for browsers. */
export const geoLocationProof: LocationModule = fallbackLocationModule
