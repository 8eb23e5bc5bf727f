/*
 * Starts a sandbox for a test file and wraps it in HTTP and WebSocket helpers bound to its port.
 * The request helpers all go through `ask`, which parses the reply as JSON whatever its status. A
 * socket records each frame in arrival order, and `next` polls that record, so a test can wait for
 * a frame without racing it.
 */
import type { SandboxOptions } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import WebSocket from 'ws'

type Reply = Record<string, any> // oxlint-disable-line typescript/no-explicit-any -- replies are read by the tests' own expectations

/** A test file's own sandbox, with request helpers. */
export async function sandboxForTests(options: SandboxOptions = {}) {
  const sandbox = await startTestSandbox(options)
  const site = `http://localhost:${sandbox.port}`
  const classic = '/sportsbook/v1/api/'

  // A reply that is not JSON makes the promise reject, while an error status with a JSON body is
  // returned like any other.
  const ask = async (path: string, init?: RequestInit): Promise<Reply> => (await fetch(site + path, init)).json()
  const json = (body: unknown, headers: Record<string, string> = {}): RequestInit => ({
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
    body: JSON.stringify(body),
  })

  return {
    ...sandbox,
    site,
    ask,
    /** A classic request, sent as a form. */
    form: (name: string, fields: Record<string, string> = {}) =>
      ask(classic + name, { method: 'POST', body: new URLSearchParams(fields) }),
    post: (path: string, body: unknown, headers?: Record<string, string>) => ask(path, json(body, headers)),
    control: (request: string, body: unknown = {}) => ask(`/sandbox/${request}`, json(body)),
    // Uses `this.form`, so it has to be called on the returned object and not as a detached
    // function.
    async login(username: string): Promise<Reply> {
      const { Login } = await this.form('login', { username, password: 'Sandbox123' })
      return Login
    },
    listen: (path: string) => listen(`ws://localhost:${sandbox.port}${path}`),
  }
}

/** A socket whose frames can be awaited. */
async function listen(address: string) {
  const socket = new WebSocket(address)
  const frames: any[] = [] // oxlint-disable-line typescript/no-explicit-any
  const closed = new Promise<number>((resolve) => socket.on('close', resolve))
  // Registered before waiting for the connection to open, so that frames sent immediately on
  // opening are recorded too.
  socket.on('message', (data) => frames.push(JSON.parse(String(data))))
  await new Promise((resolve, reject) => socket.on('open', resolve).on('error', reject))
  return {
    frames,
    closed,
    // Strings go out unchanged, which lets a test send text that is not valid JSON.
    send: (frame: unknown) => socket.send(typeof frame === 'string' ? frame : JSON.stringify(frame)),
    close: () => socket.close(),
    /** The first matching frame, even one that has already arrived. */
    // oxlint-disable-next-line typescript/no-explicit-any
    async next(fits: (frame: any) => unknown) {
      // Gives up after 1,500 tries 10 ms apart, about 15 seconds. Frames are not consumed, so the
      // same condition finds the same frame again.
      for (let tried = 0; tried < 1_500; tried++) {
        const found = frames.find(fits)
        if (found) return found
        await new Promise((resolve) => setTimeout(resolve, 10))
      }
      throw new Error(`No such frame among ${JSON.stringify(frames).slice(0, 500)}`)
    },
  }
}
