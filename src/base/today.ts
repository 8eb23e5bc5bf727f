import dayjs, { type Dayjs } from 'dayjs'
import { serverNow } from '@/core/serverTime'

/** The time by the server's clock, for periods of its records: a device that is days behind would hide the newest. */
export const today = (): Dayjs => dayjs(serverNow())
