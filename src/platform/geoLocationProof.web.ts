import type { LocationModule } from './geoLocationProof'
import { moduleInstead } from './locationStandIn'

/** The location service has no module for browsers. */
export const geoLocationProof: LocationModule = moduleInstead
