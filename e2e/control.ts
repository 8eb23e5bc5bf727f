/** Sends control requests to the sandbox on this port: `control('maintenance', { on: true })`. */
export const controlOf =
  (port: number, send = fetch) =>
  async (request: string, body: object = {}): Promise<unknown> => {
    const reply = await send(`http://localhost:${port}/sandbox/${request}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    })
    if (!reply.ok) throw new Error(`/sandbox/${request} answered ${reply.status}: ${await reply.text()}`)
    return reply.json()
  }
