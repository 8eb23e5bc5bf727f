// Ends a test file's timers with it. The app's stores would go on polling and reconnecting beside the next file.
const timers = new Set<ReturnType<typeof setTimeout>>()
const { clearTimeout: clear } = globalThis
let hasEnded = false

for (const name of ['setTimeout', 'setInterval'] as const) {
  const tracked = new Proxy(globalThis[name], {
    apply(start, _this, args) {
      const timer: NodeJS.Timeout = Reflect.apply(start, globalThis, args)
      // The file's own last hooks still need theirs, and closing a sandbox makes the streams start new ones.
      if (hasEnded) timer.unref()
      else timers.add(timer)
      return timer
    },
  })
  Object.assign(globalThis, { [name]: tracked })
}

afterAll(() => {
  hasEnded = true
  for (const timer of timers) clear(timer)
})

export {}
