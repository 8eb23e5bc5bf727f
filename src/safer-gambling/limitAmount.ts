import { formatMoney } from '@/core/money'

/** Money as the customer reads it. What is no number shows as the server sent it: "$0.00" would be another limit. */
export const limitAmount = (value: string, format?: Parameters<typeof formatMoney>[1]): string =>
  Number.isFinite(Number(value)) ? formatMoney(value, format) : value
