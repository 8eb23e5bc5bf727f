import { isRecord } from '@/config/mergeLayers'

export interface Refusal {
  /** "NOT_LOGGED_IN", "INVALID_CREDENTIALS" and the like; empty when no server refused. */
  code: string
  /** The server's own text. */
  value: string
  placeholders: { name: string; value: unknown }[]
  errType: string
  details: string
  /** Of a refusal that names one, or of the HTTP reply that was no answer. */
  status?: number
}

const text = (value: unknown) => (typeof value === 'string' ? value : '')

/** What a rejected request was rejected with. Everything is empty when no answer came: see `NoAnswerError`. */
export function refusalOf(failure: unknown): Refusal {
  const body: Record<string, unknown> = typeof failure === 'object' && failure !== null ? { ...failure } : {}
  const error = isRecord(body.Error) ? body.Error : {}
  const placeholders = Array.isArray(error.placeholders) ? error.placeholders : []
  return {
    code: text(error.code),
    value: text(error.value),
    placeholders: placeholders.filter(isRecord).map(({ name, value }) => ({ name: text(name), value })),
    errType: text(body.errType),
    details: text(body.details),
    ...(typeof body.status === 'number' ? { status: body.status } : {}),
  }
}
