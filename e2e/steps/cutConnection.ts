import { connect, createServer, type AddressInfo } from 'node:net'

/**
 * Opens the sandbox's site at another port, where the connection breaks once after each request to one of the paths: the
 * server has carried it out, and its reply is lost. Browsers then send the request again by themselves.
 */
export async function openBreakingSite(port: number, paths: RegExp) {
  const sent: string[] = []
  const proxy = createServer((client) => {
    const server = connect(port, 'localhost')
    let isCut = false
    client.on('data', (data) => {
      const [request = ''] = data.toString('latin1').split(' HTTP/', 1)
      if (paths.test(request)) {
        isCut = !sent.includes(request)
        sent.push(request)
      }
      server.write(data)
    })
    server.on('data', (data) => (isCut ? client.resetAndDestroy() : client.write(data)))
    for (const [one, other] of [
      [client, server],
      [server, client],
    ] as const)
      one.on('error', () => {}).on('close', () => other.destroy())
  })
  await new Promise<void>((resolve) => proxy.listen(0, 'localhost', resolve))
  return { home: `http://localhost:${(proxy.address() as AddressInfo).port}/`, sent, close: () => proxy.close() }
}
