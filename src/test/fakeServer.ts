import { domainStore } from '@/config/domainStore'

export interface SentRequest {
  /** Method and address; the operator's own host is left out. */
  line: string
  headers: Record<string, string>
  body: unknown
}

/** Answers every request with the same reply, a text as it stands and anything else as JSON, and keeps what was sent. */
export function fakeServer(reply: unknown = {}, status = 200): SentRequest[] {
  const sent: SentRequest[] = []
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, { method, headers, body } = {}) => {
    const line = `${method} ${String(url).replace(domainStore.baseUrl, '')}`
    sent.push({ line, headers: headers as Record<string, string>, body })
    return new Response(typeof reply === 'string' ? reply : JSON.stringify(reply), { status })
  })
  return sent
}
