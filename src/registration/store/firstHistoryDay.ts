import dayjs, { type Dayjs } from 'dayjs'
import { registrationStore } from './registrationStore'

/** Stands in for a registration date that is not known: no account is older than the platform. */
const platformStart = '2016-04-19'

/** The earliest day that the account's histories can be asked for. */
export const firstHistoryDay = (): Dayjs =>
  dayjs(registrationStore.registerationDetails?.registrationDate || platformStart)
