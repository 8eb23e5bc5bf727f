import { domainStore } from '@/config/domainStore'

interface SentRequest {
  /** Method and URL, without the server's own host. */
  line: string
  headers: Record<string, string>
  body: unknown
}

/** Answers every request with the same reply (a string as is, anything else as JSON) and records the requests. */
export function fakeServer(reply: unknown = {}, status = 200): SentRequest[] {
  const sent: SentRequest[] = []
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, { method, headers, body } = {}) => {
    const line = `${method} ${String(url).replace(domainStore.baseUrl, '')}`
    sent.push({ line, headers: headers as Record<string, string>, body })
    return new Response(typeof reply === 'string' ? reply : JSON.stringify(reply), { status })
  })
  return sent
}
