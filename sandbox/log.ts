export interface Log {
  request(method: string, path: string, status: number, milliseconds: number): void
  failure(error: unknown): void
}

/** Logs only method, path, status and time: queries and bodies hold passwords and tokens. */
export const consoleLog = (everyRequest: boolean): Log => ({
  request(method, path, status, milliseconds) {
    if (everyRequest || status >= 400) console.log(`${method} ${path} ${status} ${Math.round(milliseconds)} ms`)
  },
  failure: (error) => console.error(error instanceof Error ? error.stack : error),
})

export const silentLog: Log = { request: () => {}, failure: (error) => console.error(error) }
